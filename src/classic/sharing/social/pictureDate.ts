import { App } from '../../shell/app'

/** The wedding day as it stands on the picture: "06.21.27", in the United Kingdom "21.06.27"; empty without one. */
export function pictureDate(): string {
  const { wedding_date, isUK } = App.userData
  const [first = '', second = '', third = ''] = String(wedding_date ?? '').split(/[-/]/)
  // The record holds "6/21/2027", or "2027-06-21" after the day was changed.
  const [month, day, year] = first.length === 4 ? [second, third, first] : [first, second, third]
  if (!month || !day || !/^\d{4}$/.test(year)) return ''
  const parts = isUK ? [day, month] : [month, day]
  return [...parts.map((part) => part.padStart(2, '0')), year.slice(-2)].join('.')
}
