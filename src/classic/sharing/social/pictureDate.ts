import { App } from '../../shell/app'

/** The wedding date for the picture: "06.21.27", or "21.06.27" in the United Kingdom. Empty if there is none. */
export function pictureDate(): string {
  const { wedding_date, isUK } = App.userData
  const [first = '', second = '', third = ''] = String(wedding_date ?? '').split(/[-/]/)
  // The record contains "6/21/2027", or "2027-06-21" after a change.
  const [month, day, year] = first.length === 4 ? [second, third, first] : [first, second, third]
  if (!month || !day || !/^\d{4}$/.test(year)) return ''
  const parts = isUK ? [day, month] : [month, day]
  return [...parts.map((part) => part.padStart(2, '0')), year.slice(-2)].join('.')
}
