import { createGetString } from '@/shell/getString'
import type { ServerTextKey } from '@/shell/records/classic'
import { App } from './app'
import { ownTexts } from './ownTexts'

const toldMissing = new Set<string>()

function isFirstMiss(key: string): boolean {
  const isFirst = !toldMissing.has(key)
  toldMissing.add(key)
  return isFirst
}

export type TextKey = keyof typeof ownTexts | ServerTextKey

/** The text for a key in the page's language. A text that the server sends comes before the app's own. */
export const getString: (key: TextKey) => string = createGetString(() => App.xlationStrings ?? {}, {
  own: ownTexts,
  tellsMissing: isFirstMiss,
})

/** The two parts of a text around "{{0}}", where a screen puts a link. */
export const aroundLink = (text: string) => text.split('{{0}}') as [before: string, after?: string]

/** Replaces "{{0}}", "{{1}}" … in a text. Placeholders without a value stay unchanged. */
export function format(text: string, ...values: (string | number)[]): string {
  return text.replace(/\{\{(\d+)\}\}/g, (place, index) => String(values[Number(index)] ?? place))
}
