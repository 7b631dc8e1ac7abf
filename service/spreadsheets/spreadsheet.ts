import type { Context } from 'hono'
import writeWorkbook from 'write-excel-file/universal'
import { readWorkbook } from './readWorkbook'

/** The rows of a spreadsheet. The first one has the column headings. */
export type Sheet = (string | number | null | undefined)[][]

export const XLSX = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'

/** Spreadsheet programs would run such a cell as a formula. Phone numbers ("+44 117…") are allowed. */
const FORMULA = /^(?:[=@\t\r]|[+-](?![\d ().-]*$))/

function csvCell(value: Sheet[number][number]): string {
  const text = String(value ?? '')
  const harmless = FORMULA.test(text) ? `'${text}` : text
  return /[",;\r\n]/.test(harmless) ? `"${harmless.replaceAll('"', '""')}"` : harmless
}

const asDownload = (type: string, name: string) => ({
  'Content-Type': type,
  'Content-Disposition': `attachment; filename="${name}"`,
})

/** Spreadsheet programs need the byte order mark to recognise UTF-8. */
export function csvDownload(context: Context, name: string, sheet: Sheet): Response {
  const lines = sheet.map((row) => `${row.map(csvCell).join(',')}\r\n`)
  return context.body(`\uFEFF${lines.join('')}`, 200, asDownload('text/csv; charset=utf-8', name))
}

export async function xlsxDownload(context: Context, name: string, sheet: Sheet): Promise<Response> {
  const workbook = await writeWorkbook(sheet).toBlob()
  return context.body(await workbook.arrayBuffer(), 200, asDownload(XLSX, name))
}

/** Spreadsheet programs on Windows can use the encoding Windows-1252. */
function decode(bytes: ArrayBuffer): string {
  const text = new TextDecoder().decode(bytes)
  return text.includes('\uFFFD') ? new TextDecoder('windows-1252').decode(bytes) : text
}

/** The separator is in nearly every line. The others can be in a title or in some of the cells. */
function separatorOf(text: string): string {
  const lines = text.replaceAll(/"[^"]*"/g, '').split(/[\r\n]+/)
  const linesWith = (separator: string) => lines.filter((line) => line.includes(separator)).length
  // If several are in as many lines: a comma before a space can belong to a title.
  const [first] = /[,;\t](?! )/.exec(text) ?? [',']
  return [first, ',', ';', '\t'].reduce((best, one) => (linesWith(one) > linesWith(best) ? one : best))
}

function parseCsv(text: string): string[][] {
  const separator = separatorOf(text)
  const cell = new RegExp(`(?: *"((?:[^"]|"")*)" *|([^${separator}\r\n]*))(${separator}|\r\n?|\n|$)`, 'g')
  const rows: string[][] = [[]]
  for (const [, quoted, bare = '', end] of text.matchAll(cell)) {
    rows.at(-1)?.push(quoted?.replaceAll('""', '"') ?? bare)
    if (end !== separator) rows.push([])
  }
  return rows
}

/** The non-empty rows of a CSV or XLSX file; an empty list if it cannot be read. */
export async function readSheet(file: File): Promise<string[][]> {
  const bytes = await file.arrayBuffer()
  const rows =
    file.type.toLowerCase() === XLSX ? await readWorkbook(bytes).catch(() => []) : parseCsv(decode(bytes))
  return rows.map((row) => row.map((cell) => String(cell ?? '').trim())).filter((row) => row.some(Boolean))
}
