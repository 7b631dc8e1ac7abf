import { expect, it, vi } from 'vitest'
import { ownUserData } from '../records/classic'
import { areRegistryLinks } from '../records/classicContent'
import { classicPayments } from '../records/classicPayments'
import { giftCardCatalogue } from '../records/giftCards'
import { isGift } from '../records/gifts'
import { isRegion } from '../records/guests'
import { isRegistryItem } from '../records/items'
import { siteRecord } from '../records/site'
import { isRegistryLink } from '../records/website'
import {
  ifUsable,
  isBoolean,
  isCode,
  isId,
  isIdOrNull,
  isNumber,
  isSwitch,
  isText,
  isNumeric,
  listOf,
  lookupOf,
  nullable,
  orElse,
  readAs,
  shape,
  shownListOf,
  slotsOf,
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
  expect(warn.mock.calls, 'logs no data').toEqual([[expect.stringMatching(/in gifts:$/), [2, 3, 4]]])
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
  ['listOf', listOf(isNumber),         [REFUSED,  REFUSED, REFUSED, [0],     [7],     REFUSED]],
  ['shownListOf', shownListOf(isNumber), [[],     [],      [],      [0],     [7],     []]],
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

it('tells which list of which response has entries that cannot be used', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const isReply = shape({ count: isNumber, section: shape({ gifts: listOf(isGift) }) })
  readAs({ count: '2', section: { gifts: [gift, { id: 'x' }] } }, isReply, 'a reply')
  readAs([1, 'x'], listOf(isNumber), 'numbers')
  expect(warn.mock.calls).toEqual([
    [expect.stringContaining('a reply: section: gifts'), [1]],
    [expect.stringContaining('in numbers:'), [1]],
  ])
})

it('reads a list of nothing but empty entries as empty, and refuses a list of something else', () => {
  const cleared = { id: 7, brand: null, name: '', link: null, created_at: '2027-01-02' }
  for (const entries of [[], [null, ''], [{ id: 7 }], [{ id: '7', name: null, link: '' }], [cleared]])
    expect(readAs(entries, listOf(isRegistryLink), 'links')).toEqual([])
  const error = { message: 'Sorry' }
  for (const other of [
    null,
    '',
    error,
    [error],
    [{}],
    ['no'],
    [{ success: false }],
    [cleared, error],
    { id: 7 },
  ])
    expect(() => readAs(other, listOf(isRegistryLink), 'links')).toThrow('not links')
})

it('reads a single entry as a list, and {} in a record as an empty one', () => {
  const hasLinks = shape({ links: listOf(isRegistryLink) })
  expect(readAs({ links: {} }, hasLinks, 'links')).toEqual({ links: [] })
  const maps = { a: {}, b: null }
  expect(readAs(maps, lookupOf(ifUsable(lookupOf(isText), {})), 'maps')).toEqual({ a: {}, b: {} })
  expect(readAs({ ...gift, id: '3' }, listOf(isGift), 'gifts')).toEqual([gift])
  expect(readAs('0', listOf(isNumber), 'numbers')).toEqual([0])
})

it('keeps the positions of a list with gaps if they count', () => {
  const gaps = { '0': 'a', '2': 'c' }
  expect(readAs(gaps, listOf(isText), 'texts')).toEqual(['a', 'c'])
  expect(readAs(gaps, slotsOf(isText, ''), 'texts')).toEqual(['a', '', 'c'])
  expect(readAs(['a', null, 3], slotsOf(isText, ''), 'texts')).toEqual(['a', '', '3'])
  expect(readAs({ '8105': 'a', '8119': 'b' }, slotsOf(isText, ''), 'texts by id')).toEqual(['a', 'b'])
  expect(() => readAs({ error: 'no' }, slotsOf(isText, ''), 'texts')).toThrow('not texts')
  const [link, error] = [
    { name: 'Target', link: 'https://target.example', classname: null },
    { message: 'Sorry' },
  ]
  expect(readAs(link, areRegistryLinks, 'links')).toEqual([link])
  for (const other of [error, {}]) expect(() => readAs(other, areRegistryLinks, 'links')).toThrow('not links')
})

it('reads separators of thousands, and no other comma', () => {
  const read = (text: string) => readAs(text, ifUsable(isNumber), 'a number')
  expect(['1,250.00', '10,000', '-1,234,567.5', ' 1,000 '].map(read)).toEqual([1250, 10000, -1234567.5, 1000])
  expect(['12,50', '1,00,000', '0,500', '1.250,00', '1,2500', ',500'].map(read)).toEqual(Array(6).fill(null))
  expect(['12.50', '1,250.00'].map((text) => readAs(text, isNumeric, 'an amount'))).toEqual([
    '12.50',
    '1250.00',
  ])
})

it('reads a flag as off in any form, and accepts an empty value that the check itself refuses', () => {
  for (const on of [true, 1, '1', 'Y', 'yes', 'on', 'true'])
    expect([readAs(on, isBoolean, 'a flag'), Number(readAs(on, isSwitch, 'a flag'))]).toEqual([true, 1])
  expect(readAs('2', isSwitch, 'a kind')).toBe(2)
  for (const off of [false, 0, '0', 'false', 'N', 'no', 'OFF', '', null, undefined])
    expect([readAs(off, isBoolean, 'a flag'), Number(readAs(off, isSwitch, 'a flag'))]).toEqual([false, 0])
  expect(readAs(null, orElse(isId, ''), 'an id')).toBe('')
  expect(readAs(undefined, orElse(isNumber, Infinity), 'a limit')).toBe(Infinity)
})

it('keeps what an odd value does not concern', () => {
  const { feature, regitems } = ownUserData
  expect(readAs({ instagram: true, search: '2', hotelInfo: 'N' }, feature, 'features')).toEqual({
    instagram: true,
    search: 2,
    hotelInfo: false,
  })
  const payments = { currencycode: 'USD', cash: { used: 'Y' }, check: { used: 'N' } }
  expect(readAs(payments, classicPayments.check, 'payments')).toMatchObject({
    cash: { used: true },
    check: { used: false },
  })
  expect(readAs({ ...payments, cash: {} }, classicPayments.check, 'payments').cash.used).toBeNull()
  const list = { type: '2', list: [], section_list: [], giftAnyAmount: 'Y', giftcardBrands: [] }
  expect(readAs(list, regitems, 'the gift list')).toMatchObject({ type: 2, giftAnyAmount: true })
  const card = { id: 1, price: 'from 50', min_price: '1,500.00', product_id: null, product: { id: 12 } }
  const item = readAs({ ...card, numRequested: 1 }, isRegistryItem, 'an item')
  expect(item).toMatchObject({ price: null, min_price: 1500, product_id: null })
  expect(readAs({ regionid: 3, regionname: 'Faro', abbr: '' }, isRegion, 'a region').abbr).toBeNull()
})
