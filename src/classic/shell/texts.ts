import { createGetString } from '@/shell/getString'
import { App } from './app'

const toldMissing = new Set<string>()

function isFirstMiss(key: string): boolean {
  const isFirst = !toldMissing.has(key)
  toldMissing.add(key)
  return isFirst
}

/** The text for a key in the page's language, from the server's table. */
export const getString = createGetString(() => App.xlationStrings ?? {}, { tellsMissing: isFirstMiss })

/** The two parts of a text around "{{0}}", where a screen puts a link. */
export const aroundLink = (text: string) => text.split('{{0}}') as [before: string, after?: string]

/** Replaces "{{0}}", "{{1}}" … in a text. Placeholders without a value stay unchanged. */
export function format(text: string, ...values: (string | number)[]): string {
  return text.replace(/\{\{(\d+)\}\}/g, (place, index) => String(values[Number(index)] ?? place))
}
