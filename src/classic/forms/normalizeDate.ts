/** Converts a date from the server ("2027-6-7", "6/7/2027") to the format of a date field ("2027-06-07"). */
export function normalizeDate(text: string): string | undefined {
  const isYearFirst = text.indexOf('-') > 0
  if (!isYearFirst && text.indexOf('/') <= 0) return undefined
  const parts = text.split(isYearFirst ? '-' : '/')
  const [year, month, day] = isYearFirst ? parts : [parts[2], parts[0], parts[1]]
  if (!year || !month || !day) return undefined
  return [year, month.padStart(2, '0').slice(-2), day.padStart(2, '0').slice(-2)].join('-')
}
