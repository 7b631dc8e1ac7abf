const DAY = 86_400_000

const dayText = (moment: Date) => moment.toISOString().slice(0, 10)

/** The second Saturday of a future June, so that the sample wedding is never in the past. */
export function nextSummer(now = new Date()): string {
  const year = now.getUTCFullYear() + (now.getUTCMonth() < 2 ? 0 : 1)
  const june = new Date(Date.UTC(year, 5, 1))
  const firstSaturday = 1 + ((6 - june.getUTCDay()) % 7)
  return dayText(new Date(Date.UTC(year, 5, firstSaturday + 7)))
}

/** "June 12, 2027", or "12 June 2027" in British English. */
export const longDay = (day: string, language = 'en-US') =>
  new Date(`${day}T00:00:00Z`).toLocaleDateString(language, { dateStyle: 'long', timeZone: 'UTC' })

export const daysSince = (day: string) => (Date.now() - Date.parse(day)) / DAY

/** A timestamp in the past, in the format of the server ("2026-01-31T09:30:00.000000Z"). */
export function daysAgo(days: number): string {
  return new Date(Date.now() - days * DAY).toISOString().replace('Z', '000Z')
}
