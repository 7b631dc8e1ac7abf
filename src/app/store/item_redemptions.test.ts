import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useItemRedemptionsStore } from './item_redemptions'

it('lists refunded redemptions beside the paid ones', async () => {
  signIn()
  const redemptions = useItemRedemptionsStore()
  await redemptions.load()
  const statuses = redemptions.item_redemptions.map(({ status }) => status)
  expect(statuses).toEqual(expect.arrayContaining(['PROCESSED', 'REFUNDED']))
})
