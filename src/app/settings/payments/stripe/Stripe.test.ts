import userEvent from '@testing-library/user-event'
import { screen, waitFor } from '@testing-library/vue'
import { describe, expect, it } from 'vitest'
import type { Couple } from '@service/records/couple'
import { setUpTwoFactor } from '@service/records/twoFactor'
import { pasteCode } from '@tests/support/oneTimeCode'
import { fail, openSettings, press, returnByLink, settled } from '@tests/support/areas/paymentScreens'

const PAGE = '/edit/payments/stripe'
const SAVE = '/external_accounts'
const labels = ['Routing Number', 'Account Number', 'Confirm Account Number']

const verified = ({ settings }: Couple) => void (settings.stripe.name_verified = true)
const typed = () => labels.map((label) => screen.getByLabelText<HTMLInputElement>(label).value)

async function save(...numbers: string[]) {
  for (const [index, number] of numbers.entries()) {
    await userEvent.clear(screen.getByLabelText(labels[index]!))
    await userEvent.paste(number)
  }
  await press('Save')
}

it('requires a page address first', async () => {
  await openSettings(PAGE, { couple: 'new', change: verified })
  screen.getByText(/You need an active Wishvale page/)
  expect(screen.queryByText('Stripe Account')).toBeNull()
})

describe('the legal name', () => {
  it('can be corrected if it is too short, and is sent on the web site, too', async () => {
    const { assign } = await openSettings(PAGE, {
      isApp: false,
      change: ({ settings }) => void (settings.registrants[0]!.fname = 'A'),
    })
    expect(screen.queryByText('Payments Disabled')).toBeNull()
    await press('Verify Identity')
    await userEvent.type(screen.getByLabelText('Legal First Name'), 'n&a')
    await press('Verify Identity')
    expect(assign).toHaveBeenCalledExactlyOnceWith(
      '/users/settings/payments/stripe/onboarding?first_name=An%26a&last_name=Silva',
    )
  })

  it('reports one return once, however often the way out was taken', async () => {
    const { open, sent } = await openSettings(PAGE)
    for (const times of [1, 2]) {
      await press('Verify Identity')
      await waitFor(() => expect(open).toHaveBeenCalledTimes(times))
    }
    returnByLink('stripeOnboardReturn', open.mock.lastCall![0], 'good')
    returnByLink('stripeOnboardReturn', open.mock.lastCall![0], 'good')
    await screen.findByText(/You’re almost there!/)
    expect([sent('/activated').length, screen.queryByRole('alert')]).toEqual([1, null])
  })

  it('opens nothing but a web address, and tells of a failed check', async () => {
    const { open, answers } = await openSettings(PAGE)
    answers['/onboarding'] = () => Response.json({ data: { forward_url: 'javascript:alert(1)' } })
    await press('Verify Identity')
    await screen.findByText(/We’re sorry/)
    delete answers['/onboarding']
    await press('Verify Identity')
    await waitFor(() => expect(open).toHaveBeenCalledOnce())
    expect(screen.queryByText(/We’re sorry/)).toBeNull()
    returnByLink('stripeOnboardReturn', open.mock.lastCall![0], 'refused')
    await screen.findByText('Oops! We were not able to verify you.')
    expect(screen.getByRole('button', { name: 'Verify Identity' })).toHaveProperty('disabled', true)
  })

  it('redirects a couple without a confirmation to the page that asks for the code', async () => {
    const { arrivesAt } = await openSettings(PAGE, {
      change: (couple) => setUpTwoFactor(couple, { method: 'EMAIL', confirmed: false }),
    })
    await press('Verify Identity')
    await arrivesAt('/edit/payments')
  })
})

describe('the bank details', () => {
  it('stay as typed after each error response, and are removed from the form once saved', async () => {
    const { sent, couple } = await openSettings(PAGE, { change: verified })
    await save('110000001', '000123456789', '000123456789')
    await screen.findByText('No bank has this routing number.')
    expect(screen.getByLabelText('Routing Number').className).toMatch(/is-invalid/)
    await save('110000000', '000123456789', '000123456780')
    screen.getByText('Please correct errors')
    screen.getByText('The account numbers do not match.')
    expect(screen.queryByText(/No bank/)).toBeNull()

    setUpTwoFactor(couple, { method: 'EMAIL', confirmed: false })
    await save('110000000', '000123456789', '000123456789')
    await press('Close')
    expect(typed()).toEqual(['110000000', '000123456789', '000123456789'])
    await press('Save')
    await pasteCode()
    await screen.findByText('Bank details saved')
    screen.getByText('6789')
    expect(JSON.parse(sent(SAVE).at(-1)!.body)).toEqual({
      routing_number: '110000000',
      account_number: '000123456789',
    })
    await press('Update Bank Details')
    expect(typed()).toEqual(['', '', ''])
  })

  it('that the partner has just saved are replaced only after a warning', async () => {
    const { couple } = await openSettings(PAGE, { change: verified })
    const { settings } = couple
    Object.assign(settings.stripe, { external_account: true, payout_failed: false })
    settings.bankAccountEnd = '1111'
    await save('110000000', '123456789', '123456789')
    await screen.findByText(/^An account ending in 1111 has been saved in the meantime/)
    expect(settings.bankAccountEnd).toBe('1111')
    await press('Save')
    await screen.findByText('Bank details saved')
    expect(settings.bankAccountEnd).toBe('6789')
  })

  it('count as saved without an answer only if the server has them', async () => {
    const { answers, loseAnswer } = await openSettings(PAGE, {
      change: ({ settings }) => {
        Object.assign(settings.stripe, { name_verified: true, external_account: true, payout_failed: true })
        settings.bankAccountEnd = '6789'
      },
    })
    screen.getByText(/Your withdrawal failed/)
    answers[SAVE] = fail(500, { message: 'Server Error' })
    await save('110000000', '123456789', '123456789')
    await screen.findByText(/We’re sorry/)
    answers[SAVE] = loseAnswer
    await press('Save')
    await screen.findByText('Bank details saved')
  })

  it.each([
    ['payout_failed', 'Payments Disabled', /Your withdrawal failed/],
    ['in_review', 'Approval Pending', /Account ending in/],
  ])('say with %s the same as the payment settings abroad', async (fact, status, text) => {
    const { router } = await openSettings(PAGE, {
      couple: 'pounds',
      change: ({ settings }) => void Object.assign(settings.stripe, { [fact]: true }),
    })
    screen.getByText(text)
    expect(screen.getAllByText(status)).toHaveLength(2)
    expect(screen.queryByText(/Accepting|Enabled/)).toBeNull()
    await router.push('/edit/payments')
    await settled()
    await screen.findByText(status)
  })

  it('are read with a code; a failed load says so, and no code leads back', async () => {
    const { answers, couple, router, arrivesAt } = await openSettings(PAGE, {
      couple: 'pounds',
      answers: { '/stripe_bank_account': fail(500) },
    })
    expect(screen.queryByText('Deposits Enabled')).toBeNull()
    delete answers['/stripe_bank_account']
    setUpTwoFactor(couple, { method: 'EMAIL', confirmed: false })
    await press('Reload')
    await pasteCode()
    await screen.findByText('6819')
    await settled()

    await router.push('/dashboard')
    setUpTwoFactor(couple, { confirmed: false })
    await router.push(PAGE)
    await press('Close')
    await arrivesAt('/edit/payments')
  })
})
