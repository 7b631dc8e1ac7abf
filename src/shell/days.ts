/**
 * A calendar day is a text ("2027-06-12") and never passes through the phone's time zone, or it would shift.
 * A moment is what the server sends with a time; without a zone it counts as UTC.
 */
export type Day = string

const SERVER_TIME = /^(\d{4}-\d{2}-\d{2})(?:[T ](\d{2}:\d{2}(?::\d{2}(?:\.\d+)?)?)\s*(Z|[+-]\d{2}:?\d{2})?)?$/

/** The moment of a server text in milliseconds, or NaN; a bare day is its midnight in UTC. */
export function momentOf(text: unknown): number {
  if (typeof text !== 'string') return NaN
  const match = SERVER_TIME.exec(text.trim())
  if (!match) return NaN
  const [, day, time = '00:00:00', zone = 'Z'] = match
  // Not every phone reads "+0100".
  return Date.parse(`${day}T${time}${zone.replace(/(\d\d)(\d\d)$/, '$1:$2')}`)
}

/** The calendar day that a server text or a moment names, as written there. */
export function dayOf(value: unknown): Day {
  if (typeof value === 'number' && Number.isFinite(value)) return new Date(value).toISOString().slice(0, 10)
  return Number.isNaN(momentOf(value)) ? '' : String(value).trim().slice(0, 10)
}

/** The day on which a server text's moment falls in UTC. */
export const utcDay = (text: unknown): Day => dayOf(momentOf(text))

/** Today on the couple's own calendar. */
export function today(now = new Date()): Day {
  const two = (part: number) => String(part).padStart(2, '0')
  return `${now.getFullYear()}-${two(now.getMonth() + 1)}-${two(now.getDate())}`
}

/** The day on the couple's own calendar on which something happened; a bare day stays as it is. */
export function localDay(when: number | string): Day {
  if (typeof when === 'string' && when.trim() === dayOf(when)) return dayOf(when)
  const moment = typeof when === 'number' ? when : momentOf(when)
  return Number.isNaN(moment) ? '' : today(new Date(moment))
}

/** Whole days from one calendar day to another; negative when it has passed. */
export function daysBetween(from: Day, to: Day): number {
  return Math.round((momentOf(to) - momentOf(from)) / 86_400_000)
}

// Written out here, since a page's first `Intl` formatter costs a slow phone 100 ms.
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

/** A day in a given pattern, such as "MM/DD/YYYY" or "MMMM D, YYYY". */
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
