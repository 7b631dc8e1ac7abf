import { createGetString } from '@/shell/getString'
import { App } from './app'

const toldMissing = new Set<string>()

function isFirstMiss(key: string): boolean {
  const isFirst = !toldMissing.has(key)
  toldMissing.add(key)
  return isFirst
}

/** The text of a key in the page's language, from the table that comes with the couple's data. */
export const getString = createGetString(() => App.xlationStrings ?? {}, { tellsMissing: isFirstMiss })

/** Fills "{{0}}", "{{1}}" … of a text; a place without a value stays as it is. */
export function format(text: string, ...values: (string | number)[]): string {
  return text.replace(/\{\{(\d+)\}\}/g, (place, index) => String(values[Number(index)] ?? place))
}
