import type { Day } from '@/shell/days'

/** While the year is being typed, the value is a date such as "0202-06-12". */
export const completeDay = (day: string): Day => (/^[1-9]\d{3}-\d\d-\d\d$/.test(day) ? day : '')

const isLeapYear = (year: number) => (year % 4 === 0 && year % 100 !== 0) || year % 400 === 0

/** The date of the wedding that an anniversary celebrates, or "" if there was none. */
export function originalDay(anniversary: Day, years: string): Day {
  const [year, month, day] = anniversary.split('-')
  const original = Number(year) - Number(years)
  if (!years || !month || !day || !(original >= 1)) return ''
  const isMissing = month === '02' && day === '29' && !isLeapYear(original)
  return `${String(original).padStart(4, '0')}-${month}-${isMissing ? '28' : day}`
}
