import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useStripeSettingsStore } from './stripe_settings'

it.each([
  [{}, false],
  [{ in_review: true }, false],
  [{ action_required: true }, true],
  [{ payout_failed: true }, true],
  [{ external_account: false }, true],
])('says whether an account with %j needs the couple', async (state, needsAttention) => {
  const { service } = signIn(undefined, 'pounds')
  Object.assign(service.couple.settings.stripe, state)
  const stripe = useStripeSettingsStore()
  await stripe.load()
  expect(stripe).toMatchObject({ needsAttention, accountIdShort: 'Xw8LkE2m' })
})
