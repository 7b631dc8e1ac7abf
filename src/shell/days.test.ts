import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { dateFormat, dateFull, dateShort, dayOf, daysBetween, localDay, momentOf } from './days'
import { currency } from './money'

describe.each(['America/Los_Angeles', 'Pacific/Auckland'])('on a phone in %s', (zone) => {
  beforeEach(() => void vi.stubEnv('TZ', zone))
  afterEach(() => void vi.unstubAllEnvs())

  it.each(['2027-06-12', '2027-06-12 00:00:00', '2027-06-12T23:59:59Z'])(
    '%s stays the day it names',
    (text) => {
      expect([dayOf(text), dateShort(text), dateFormat(text)]).toEqual([
        '2027-06-12',
        'Jun 12, 2027',
        '06/12/2027',
      ])
    },
  )

  it('counts whole days over the change of the clocks', () => {
    expect(daysBetween('2027-03-01', '2027-04-10')).toBe(40)
    expect(daysBetween('2027-04-10', '2027-03-01')).toBe(-40)
  })

  it('takes the local day of a moment', () => {
    expect(localDay(new Date(2027, 0, 1, 0, 5).getTime())).toBe('2027-01-01')
    expect(localDay(new Date(2026, 11, 31, 23, 55).getTime())).toBe('2026-12-31')
  })
})

it.each([
  ['2027-06-12 10:00:00', '2027-06-12T10:00:00Z'],
  ['2027-06-12T10:00:00+0200', '2027-06-12T08:00:00Z'],
  ['2027-06-12T10:00:00-04:00', '2027-06-12T14:00:00Z'],
])('reads %s as %s', (text, moment) => {
  expect(momentOf(text)).toBe(Date.parse(moment))
})

it.each([null, undefined, '', 'soon', '0000-00-00', {}])('gives no text for %j', (value) => {
  expect([dayOf(value), dateShort(value), dateFormat(value)]).toEqual(['', '', ''])
})

it.each([
  [1500, '$1,500.00'],
  ['25.5', '$25.50'],
  [1.005, '$1.01'],
  [1234999.999, '$1,235,000.00'],
  [-25, '-$25.00'],
  ['', ''],
  [null, ''],
  [NaN, ''],
])('writes the amount %j as "%s"', (amount, text) => {
  expect(currency(amount)).toBe(text)
})

it('names every weekday and month as the language does', () => {
  for (let month = 0; month < 12; month++) {
    const moment = Date.UTC(2028, month, 29)
    expect(dateFull(moment)).toBe(
      new Date(moment).toLocaleDateString('en-US', { dateStyle: 'full', timeZone: 'UTC' }),
    )
  }
})
