import userEvent from '@testing-library/user-event'
import { fireEvent, screen, waitFor, within } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { button, openPayoutScreen, returnLater, text } from '@tests/support/areas/payoutScreen'
import { arrangePayouts } from '@service/records/money/payouts'
import { productAnalytics } from '@/platform/tracking/analytics'

const VENMO = '/mass-pay-redeem/VENMO-REDEEM'
const field = (label: string) => screen.findByLabelText<HTMLInputElement>(label)

it('shows the request with its tip, and sends it without', async () => {
  const track = vi.spyOn(productAnalytics, 'track')
  const { moneyRequests, balance } = await openPayoutScreen(VENMO)
  const username = await field('Venmo @username')
  await userEvent.type(username, 'joe')
  await userEvent.click(await button('Redeem'))
  await text('Please enter a valid Venmo @username')
  await waitFor(() => expect(document.activeElement).toBe(username))

  await userEvent.clear(username)
  await userEvent.type(username, 'joe smith')
  await fireEvent.update(await field('Requested Amount'), '100')
  await userEvent.click(await button('$10'))
  await userEvent.click(await button('Redeem'))
  const dialog = within(screen.getByRole('dialog'))
  for (const shown of ['@joesmith', '$110.00', '- $10.00', '- $2.20', '$97.80']) dialog.getByText(shown)

  await userEvent.click(await button('Confirm'))
  await text('Request Submitted')
  const body = {
    reciver_info: 'joesmith',
    requested_amount: 100,
    fee_amount: 2.2,
    payout_amount: 97.8,
    wv_tip_amount: 10,
  }
  expect(moneyRequests()).toEqual([{ path: '/users/mass-pay-redeem/VENMOHANDLE-REDEEM', body }])
  expect(balance()).toBe(390)
  expect(track).toHaveBeenCalledWith(
    'MassPay Redemption Requested',
    expect.objectContaining({ Type: 'Venmo', Fee: 2.2 }),
  )
})

it('keeps the confirmed figures although the fee has changed meanwhile', async () => {
  let fee = '2.2'
  await openPayoutScreen(VENMO, {
    async answer({ url }, pass) {
      const reply = await pass()
      if (!url.includes('get-the-gift-card')) return reply
      const { data } = (await reply.json()) as { data: object }
      return Response.json({ data: { ...data, payout_fee: fee } })
    },
  })
  await userEvent.type(await field('Venmo @username'), 'joesmith')
  await userEvent.click(await button('Redeem'))
  fee = '3'
  returnLater()
  await text('Fee (3%):')
  within(screen.getByRole('dialog')).getByText('Fee ( 2.2 %):')
})

it.each([
  [300, '400', /between \$25\.00 and \$300\.00/],
  [3000, '2000', /\$1,500\.00 maximum per request\. Have more money/],
])('with $%d names the bound that stops %s', async (balance, amount, words) => {
  await openPayoutScreen(VENMO, { balance })
  await fireEvent.update(await field('Requested Amount'), amount)
  await text(words)
})

it.each([
  [{ lifetimeReached: true, balance: 3 }, /reached the limit/],
  [{ balance: 3, activePayout: true }, /enough funds/],
  [{ activePayout: true, newAccount: true }, /request in progress/],
  [{ newAccount: true }, /brief review period/],
])('is disabled with %j', async (arrangement, notice) => {
  await openPayoutScreen(VENMO, arrangement)
  await text(notice)
  expect((await button('Redeem')).disabled).toBe(true)
})

it('is disabled by a request that was made elsewhere meanwhile, and names it', async () => {
  const { couple, moneyRequests, alerts } = await openPayoutScreen('/mass-pay-redeem/PAYPAL-REDEEM')
  await userEvent.type(await field('PayPal E-mail'), "sean.o'brien@example.com")
  await userEvent.click(await button('Redeem'))
  arrangePayouts(couple, { activePayout: true })
  await userEvent.click(await button('Confirm'))
  await text(/You already have a PayPal or Venmo request/)
  expect([moneyRequests(), alerts]).toEqual([
    [],
    ['$25.00 to PayPal was requested in the meantime. Your new request was not sent.'],
  ])
})

it('explains that there is no offer because of an open request', async () => {
  const { leftFor } = await openPayoutScreen(VENMO, {
    answer: ({ url }) =>
      url.includes('get-the-gift-card')
        ? Response.json({ message: 'Have active payout request' }, { status: 422 })
        : undefined,
  })
  await text(/request in progress/)
  expect([leftFor, screen.queryByRole('status', { name: 'Loading' })]).toEqual([[], null])
})
