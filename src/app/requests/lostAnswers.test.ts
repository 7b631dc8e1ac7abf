import { afterEach, describe, expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { usePaymentTypeStore } from '../store/payment_type'
import { usePaypalCpSettingsStore } from '../store/paypal_cp_settings'
import { useRsvpMessagesStore } from '../store/rsvp_messages'
import { useStripeBankAccountStore } from '../store/stripe_bank_account'
import { useTwoFactorStore } from '../store/two_factor'
import { useUserStore } from '../store/user'

afterEach(() => vi.useRealTimers())

const email = { subject: 'Hi', body: 'See you', can_send: true, recipients: ['a@b.co'], image_id: 0 }

describe('a change whose answer is lost', () => {
  it.each<[string, () => Promise<unknown>]>([
    ['two-factor sign-in', () => useTwoFactorStore().setMethod('EMAIL')],
    [
      'the payment option',
      () => usePaymentTypeStore().choose({ country: 'US', currency: 'USD', payment_type: 'STRIPE' }),
    ],
    [
      'the bank account',
      () => useStripeBankAccountStore().save({ account_number: '123456', routing_number: '110000000' }),
    ],
    ['unlinking PayPal', () => usePaypalCpSettingsStore().disconnect()],
    ['an e-mail to guests', () => useRsvpMessagesStore().sendGuestMessage(email)],
  ])('fails within seconds when the look at what holds gets no answer either: %s', async (_, change) => {
    let isDown = false
    signIn(({ method }) => {
      if (!isDown) return undefined
      return method === 'GET' ? new Promise(() => undefined) : new Response(null, { status: 504 })
    })
    const payPal = usePaypalCpSettingsStore()
    await Promise.all([useUserStore().load(), usePaymentTypeStore().load(), payPal.load()])
    payPal.merchant_id = 'LINKED'
    isDown = true
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    const failed = vi.fn()
    change().catch(failed)
    for (let second = 0; second < 10; second++) await vi.advanceTimersByTimeAsync(1000)
    expect(failed).toHaveBeenCalledOnce()
  })

  it('shows two-factor sign-in as off when the service failed only after turning it off', async () => {
    const { service } = signIn(({ url }) => {
      if (!url.endsWith('disable-two-fa')) return undefined
      service.couple.user.mfa_method = null
      return new Response(null, { status: 500 })
    })
    service.couple.user.mfa_method = 'EMAIL'
    await useUserStore().load()
    await useTwoFactorStore().disable()
    expect(useUserStore().mfa_method).toBeNull()
  })
})
