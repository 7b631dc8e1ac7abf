/*
 * The tests open the gifts page on the test service and read it as a couple would: the totals, the
 * actions offered for each gift, and what remains usable when the balances cannot be loaded. The
 * table at the end calls textForPaymentType directly, without a page.
 */
import { fireEvent, screen, within } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { walletBalance } from '@service/records/money/gifts'
import { button, text } from '@tests/support/areas/payoutScreen'
import { openRegistryApp } from '@tests/support/registryApp'
import { signIn } from '@tests/support/signIn'
import { usePurchasedStore } from '../../store/purchased'
import { textForPaymentType } from './giftLabels'

/**
 * The amount is the element just before its caption, so a change of that order in the markup
 * breaks these tests.
 */
const figure = async (caption: string) => (await text(caption)).previousElementSibling?.textContent

async function actionsOf(giver: string) {
  const row = within((await text(giver)).closest('li')!)
  return row.getAllByRole('link').map((link) => link.textContent.trim())
}

it('shows the balance although another screen has loaded the gifts, and what became of each gift', async () => {
  const { service, requests } = signIn()
  await usePurchasedStore().load()
  await openRegistryApp('/gifts')
  expect(await figure('Total Gifts')).toBe('$1,596.00')
  expect(await figure('Gift Card Balance')).toBe(`$${walletBalance(service.couple.gifts)}`)
  expect(screen.queryByText('Target Gift Card Balance')).toBeNull()
  expect(await actionsOf('Grace Kim')).toEqual(['View Message', 'Claim Now', 'Add to Balance', 'Send Note'])
  expect(await actionsOf('Priya Shah')).toEqual(['View Message', 'Send Note'])
  // The store was filled before the page opened. A single request shows that the page reused those
  // gifts, though it still had to load the balances.
  expect(requests.filter(({ path }) => path.endsWith('/purchased'))).toHaveLength(1)
})

it('lists the gifts while the balances fail, and brings those on "Reload"', async () => {
  let isDown = true
  // Only the accounts request fails; undefined leaves the others to their usual answer.
  signIn(({ url }) => (isDown && url.endsWith('/accounts') ? new Response(null, { status: 404 }) : undefined))
  await openRegistryApp('/gifts')
  await text('Grace Kim')
  isDown = false
  await fireEvent.click(await button('Reload'))
  await text('Gift Card Balance')
})

it('shows a couple without gifts no balance, but the next step', async () => {
  signIn(undefined, 'new')
  await openRegistryApp('/gifts')
  await text(/No gifts yet/)
  expect(await figure('Total Gifts')).toBe('$0.00')
  expect(screen.queryByText('Gift Card Balance')).toBeNull()
})

// `usercreated` wins over the code, so 2 gives "offline" and not "paypal". Only 3 takes the custom
// title, and 12 belongs to no family, which gives an empty text.
it.each([
  [4, false, 'offline'],
  [2, true, 'offline'],
  [11, false, 'paypal'],
  [3, false, 'By cheque'],
  [9, false, 'giftcard'],
  [10, false, 'wepay'],
  [12, false, ''],
])('marks payment code %i (recorded by the couple: %s) as "%s"', (payment, usercreated, badge) => {
  expect(textForPaymentType({ payment, usercreated }, 'By cheque')).toBe(badge)
})
