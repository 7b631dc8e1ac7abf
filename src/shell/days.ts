/**
 * A calendar day is a string ("2027-06-12"). It is never converted to a `Date` in the local time zone, where it could
 * shift by a day. Timestamps from the server are in UTC if they have no time zone.
 */
export type Day = string

const SERVER_TIME = /^(\d{4}-\d{2}-\d{2})(?:[T ](\d{2}:\d{2}(?::\d{2}(?:\.\d+)?)?)\s*(Z|[+-]\d{2}:?\d{2})?)?$/

/**
 * Parses a date or a timestamp from the server into milliseconds; NaN if it is invalid. A day without a time is
 * midnight in UTC.
 */
export function momentOf(text: unknown): number {
  if (typeof text !== 'string') return NaN
  const match = SERVER_TIME.exec(text.trim())
  if (!match) return NaN
  const [, day, time = '00:00:00', zone = 'Z'] = match
  // Some browsers cannot parse "+0100".
  return Date.parse(`${day}T${time}${zone.replace(/(\d\d)(\d\d)$/, '$1:$2')}`)
}

/** The calendar day of a date string, as written there. */
export function dayOf(value: unknown): Day {
  if (typeof value === 'number' && Number.isFinite(value)) return new Date(value).toISOString().slice(0, 10)
  return Number.isNaN(momentOf(value)) ? '' : String(value).trim().slice(0, 10)
}

/** The day of a timestamp in UTC. */
export const utcDay = (text: unknown): Day => dayOf(momentOf(text))

/** The day of a timestamp in the local time zone. A day without a time stays unchanged. */
export function localDay(when: number | string): Day {
  if (typeof when === 'string' && when.trim() === dayOf(when)) return dayOf(when)
  const date = new Date(typeof when === 'number' ? when : momentOf(when))
  if (Number.isNaN(date.getTime())) return ''
  const two = (part: number) => String(part).padStart(2, '0')
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
}

/** The number of days between two calendar days; negative if the second one is earlier. */
export function daysBetween(from: Day, to: Day): number {
  return Math.round((momentOf(to) - momentOf(from)) / 86_400_000)
}

// Defined here, because creating the first `Intl` formatter takes 100 ms on a slow phone.
const MONTHS = 'January February March April May June July August September October November December'.split(
  ' ',
)
const WEEKDAYS = 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' ')

const monthName = (month: string) => MONTHS[Number(month) - 1] ?? ''

function withWeekday(value: unknown, pattern: string): string {
  const day = dayOf(value)
  return day && `${WEEKDAYS[new Date(momentOf(day)).getUTCDay()]}, ${dateFormat(day, pattern)}`
}

/** "Jun 12, 2027" */
export const dateShort = (value: unknown) => dateFormat(value, 'MMM D, YYYY')

/** "Saturday, June 12" */
export const dateWeekday = (value: unknown) => withWeekday(value, 'MMMM D')

/** "Saturday, June 12, 2027" */
export const dateFull = (value: unknown) => withWeekday(value, 'MMMM D, YYYY')

const PATTERN_PARTS = /YYYY|YY|MMMM|MMM|MM|M|DD|D/g

/** Formats a day with a pattern such as "MM/DD/YYYY" or "MMMM D, YYYY". */
export function dateFormat(value: unknown, pattern = 'MM/DD/YYYY'): string {
  const day = dayOf(value)
  if (day === '') return ''
  const [year = '', month = '', date = ''] = day.split('-')
  return pattern.replace(PATTERN_PARTS, (part) => {
    switch (part) {
      case 'YYYY':
        return year
      case 'YY':
        return year.slice(2)
      case 'MMMM':
        return monthName(month)
      case 'MMM':
        return monthName(month).slice(0, 3)
      case 'MM':
        return month
      case 'M':
        return String(Number(month))
      case 'DD':
        return date
      default:
        return String(Number(date))
    }
  })
}

/**
 * A day in a short pattern, such as "06.12.27", which only the US reads as 12 June. For other countries the month has
 * its name.
 */
export const dateFor = (country: string, value: unknown, pattern: string) =>
  dateFormat(value, country && country !== 'US' ? 'D MMMM YYYY' : pattern)
