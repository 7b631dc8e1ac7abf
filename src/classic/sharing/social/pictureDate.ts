import { dateFor, dateFormat } from '@/shell/days'
import { App } from '../../shell/app'

/**
 * The wedding date for the picture: "06.21.27" in the US, "21.06.27" in the United Kingdom, and "21 June 2027" in other
 * countries. Empty if there is none.
 */
export function pictureDate(): string {
  const { wedding_date, isUK, payments } = App.userData
  const [first = '', second = '', third = ''] = String(wedding_date ?? '').split(/[-/]/)
  // The record contains "6/21/2027", or "2027-06-21" after a change.
  const [month, day, year] = first.length === 4 ? [second, third, first] : [first, second, third]
  if (!month || !day || !/^\d{4}$/.test(year)) return ''
  const date = [year, month.padStart(2, '0'), day.padStart(2, '0')].join('-')
  return isUK ? dateFormat(date, 'DD.MM.YY') : dateFor(payments.countrycode, date, 'MM.DD.YY')
}
