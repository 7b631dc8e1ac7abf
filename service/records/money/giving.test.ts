import { expect, it } from 'vitest'
import { usePurchasedStore } from '@/app/store/purchased'
import { signIn } from '@tests/support/signIn'
import { receivedGifts } from '../classic/classicGifts'
import type { CoupleKind } from '../profile'
import { classicBalance } from '../classic/classicBalance'
import { stripePage } from './bankActivity'
import { balanceIn, BANK_DEPOSIT, WALLET, walletBalance } from './gifts'
import { payOut } from './payouts'
import { give, recordGift, waysToPay } from './giving'

it('combines what a guest gives at once to one gift, and creates a pledge if nothing was paid', () => {
  const { couple } = signIn().service
  couple.settings.payment_type.usecheck = true
  expect(waysToPay(couple).map(({ name }) => name)).toEqual(['Card', 'Cash', 'Check'])
  const [card, cash] = waysToPay(couple)
  const surfing = couple.registry.items.find(({ name }) => name === 'Surf Lesson')!
  const [left, balance] = [surfing.numRemaining, walletBalance(couple.gifts)]
  const [first] = give(couple, {
    name: 'Ida',
    message: 'Enjoy!',
    payment: card!.payment,
    items: [
      { item: surfing, price: 55 },
      { item: couple.registry.items[0]!, price: 12.5 },
    ],
  })
  expect(receivedGifts(couple)[0]).toMatchObject({
    id: String(first?.id), giver: 'Ida', total: 67.5, opened: false, received: true, offline: false,
  }) // prettier-ignore
  expect([surfing.numRemaining, walletBalance(couple.gifts)]).toEqual([left - 1, balance + 67.5])

  give(couple, { name: 'Kai', payment: cash!.payment, items: [{ item: surfing, price: 55 }] })
  expect(receivedGifts(couple)[0]).toMatchObject({ giver: 'Kai', offline: true, received: false })
  expect(walletBalance(couple.gifts)).toBe(balance + 67.5)
})

it.each([
  ['settled', 100, 3.2],
  ['pounds', 100, 1.7],
] as const)('deducts the fee of the currency from a bank deposit of %s', (kind, price, fee) => {
  const { gifts } = signIn(undefined, kind).service.couple
  const gift = {
    ...gifts.purchased[0]!,
    itemprice: price,
    number: 1,
    payment: BANK_DEPOSIT,
    id: 8200,
    order: { status: 'PROCESSED' },
  }
  const amounts = stripePage([gift]).transactions.map((one) => one.fee! / 100)
  expect(amounts).toContain(fee)
})

it.each([
  [
    ['Flights to Lisbon', 'Cedar & Clay'],
    { product_type: 'EXPERIENCE', isGC: false, oneToOne: true, brand: '' },
  ],
  [
    ['Cedar & Clay', 'Flights to Lisbon'],
    { product_type: 'EXPERIENCE', isGC: false, oneToOne: true, brand: '' },
  ],
  [['Cedar & Clay'], { product_type: 'BALANCE', isGC: true, oneToOne: true, brand: 'CEDARCLAY' }],
  [['Flights to Lisbon'], { product_type: 'EXPERIENCE', isGC: false, oneToOne: false, brand: '' }],
])('calls %j given together %j', (names, expected) => {
  const { couple } = signIn().service
  const items = names.map((name) => ({
    item: couple.registry.items.find((one) => one.name === name)!,
    price: 25,
  }))
  give(couple, { name: 'Ida', payment: WALLET, items })
  expect(receivedGifts(couple)[0]).toMatchObject({ ...expected, total: 25 * names.length })
})

it.each<CoupleKind>(['settled', 'classic', 'years', 'target', 'pounds'])(
  'gives both generations of pages the same total (%s)',
  async (kind) => {
    const { couple } = signIn(undefined, kind).service
    recordGift(couple, { giver: 'Mum', email: '', title: 'Envelope', amount: 20, thanked: false })
    const purchased = usePurchasedStore()
    await purchased.load()
    const hourAgo = Date.now() / 1000 - 3600
    const shown = receivedGifts(couple).filter(({ offline, pledged }) => !offline || pledged <= hourAgo)
    expect(shown.reduce((sum, { total }) => sum + Number(total), 0)).toBe(purchased.purchasedTotalAmount)
    expect(purchased.purchasedTotalAmount).toBeGreaterThan(1000)
  },
)

it('pays out of the balance at the partner store where the wallet is empty', () => {
  const { couple } = signIn(undefined, 'target').service
  const balance = balanceIn(couple.gifts, 'TARGET')
  payOut(couple, { brand: 'BLUEBIRD', redemption_value: 50 })
  expect(classicBalance(couple)).toMatchObject({
    remaining: { wishvale: 0, target: balance - 50 },
    redeemedItems: expect.arrayContaining([expect.objectContaining({ account_type: 'TARGET' })]) as unknown,
  })
})
