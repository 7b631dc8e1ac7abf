import { expect, it, vi } from 'vitest'
import { giftCardCatalogue } from '../records/giftCards'
import { isGift } from '../records/gifts'
import { siteRecord } from '../records/site'
import {
  ifUsable,
  isBoolean,
  isCode,
  isId,
  isIdOrNull,
  isNumber,
  isSwitch,
  isText,
  listOf,
  nullable,
  orElse,
  readAs,
  shownListOf,
  type Check,
} from './shape'

const gift = {
  id: 3,
  item: null,
  itemname: 'Surf',
  itemprice: 20,
  number: 1,
  currency: 1,
  name: 'Mia',
  purchased: '2027-01-02',
  payment: 4,
  fund_status: null,
  order: null,
  denominations: null,
  usercreated: false,
  is_for_1to1_redemption: false,
  extra: [1],
}

it('brings odd records into the standard form, and refuses others', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const odd = { ...gift, id: '4', itemname: null, itemprice: '12.50', name: undefined, item: { id: null } }
  const same = [gift]
  expect(readAs(same, listOf(isGift), 'gifts')).toBe(same)
  expect(
    readAs([gift, odd, null, { ...gift, id: null }, { message: 'Sorry' }], listOf(isGift), 'gifts'),
  ).toEqual([gift, { ...gift, id: 4, itemname: '', itemprice: 12.5, name: '', item: null }])
  expect(warn.mock.calls, 'logs no data').toEqual([[expect.any(String), [2, 3, 4]]])
  expect(readAs({ id: '5' }, siteRecord.check, 'site')).toEqual({ id: 5 })
  expect(
    readAs(
      { available_balance: '50', products: null, display_categories: [{ id: 1, name: 7 }] },
      giftCardCatalogue.check,
      'cards',
    ),
  ).toMatchObject({ available_balance: 50, products: [], display_categories: [{ id: 1, name: '7' }] })
  for (const other of ['<h1>Bad gateway</h1>', [], {}, { error: 'no' }, null, { id: null }])
    expect(() => readAs(other, isGift, 'a gift')).toThrow('The response is not a gift')
  for (const other of [{}, { available_balance: null, products: [] }])
    expect(() => readAs(other, giftCardCatalogue.check, 'cards')).toThrow('not cards')
})

const REFUSED = 'refused'

it.each<[string, Check<unknown>, unknown[]]>([
  //                                   undefined  null     ''       '0'      '7'      {}
  ['isText', isText,                   ['',       '',      '',      '0',     '7',     REFUSED]],
  ['isCode', isCode,                   [REFUSED,  REFUSED, '',      '0',     '7',     REFUSED]],
  ['isNumber', isNumber,               [REFUSED,  REFUSED, REFUSED, 0,       7,       REFUSED]],
  ['isId', isId,                       [REFUSED,  REFUSED, REFUSED, '0',     '7',     REFUSED]],
  ['isIdOrNull', isIdOrNull,           [null,     null,    null,    '0',     '7',     null]],
  ['isBoolean', isBoolean,             [false,    false,   false,   false,   true,    true]],
  ['orElse', orElse(isNumber, 1),      [1,        1,       1,       0,       7,       REFUSED]],
  ['nullable', nullable(isNumber),     [undefined, null,   null,    0,       7,       REFUSED]],
  ['ifUsable', ifUsable(isNumber),     [null,     null,    null,    0,       7,       null]],
  ['ifUsable', ifUsable(isNumber, 1),  [1,        1,       1,       0,       7,       1]],
  ['listOf', listOf(isNumber),         Array(6).fill(REFUSED)],
  ['shownListOf', shownListOf(isNumber), Array(6).fill([])],
])('%s: what is missing, empty or of another type', (_, check, expected) => {
  const read = (value: unknown) => {
    try {
      return readAs(value, check, 'it')
    } catch {
      return REFUSED
    }
  }
  expect([undefined, null, '', '0', '7', {}].map(read)).toEqual(expected)
}) // prettier-ignore

it('reads a flag as off in any form, and accepts an empty value that the check itself refuses', () => {
  for (const off of [false, 0, '0', 'false', '', null, undefined])
    expect([readAs(off, isBoolean, 'a flag'), Number(readAs(off, isSwitch, 'a flag'))]).toEqual([false, 0])
  expect(readAs(null, orElse(isId, ''), 'an id')).toBe('')
  expect(readAs(undefined, orElse(isNumber, Infinity), 'a limit')).toBe(Infinity)
})
