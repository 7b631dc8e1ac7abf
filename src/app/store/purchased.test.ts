import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import type { PurchasedGift } from '@/shell/records/gifts'
import { usePurchasedStore } from './purchased'

it('counts only gifts that have arrived', () => {
  const purchased = usePurchasedStore()
  const gift = (id: number, itemprice: number, number: number, rest: Partial<PurchasedGift> = {}) =>
    ({
      id,
      itemprice,
      number,
      order: null,
      payment: 8,
      is_for_1to1_redemption: false,
      ...rest,
    }) as PurchasedGift
  purchased.purchased = [
    gift(1, 25, 3),
    gift(2, 40, 1, { order: { status: 'PROCESSED' }, is_for_1to1_redemption: true }),
    gift(3, 500, 1, { order: { status: 'PENDING' }, payment: 10, is_for_1to1_redemption: true }),
    gift(4, 500, 1, { order: { status: null } }),
  ]
  expect(purchased).toMatchObject({ purchasedCount: 2, purchasedTotalAmount: 115, hasWePayClearGift: true })
  expect(purchased.oneToOneGiftCards.map(({ id }) => id)).toEqual([2])
  expect(purchased.findById('1' as never)).toBeUndefined()
})

it('shows a gift without a price', async () => {
  const { service } = signIn()
  const purchased = usePurchasedStore()
  await purchased.load()
  const total = purchased.purchasedTotalAmount
  const gift = service.couple.gifts.purchased.at(-1)!
  const { itemprice, number } = gift
  Object.assign(gift, { itemprice: '' })
  await purchased.load()
  expect(purchased).toMatchObject({
    purchasedCount: 19,
    unpricedCount: 1,
    purchasedTotalAmount: total - itemprice * number,
  })
  expect(purchased.findById(gift.id)?.itemprice).toBeNull()
})
