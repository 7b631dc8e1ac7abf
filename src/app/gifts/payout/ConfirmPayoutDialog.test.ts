import { render, screen } from '@testing-library/vue'
import { afterEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { PAYOUT_REST } from '@/ui/overlays/useRest'
import ConfirmPayoutDialog from './ConfirmPayoutDialog.vue'

afterEach(() => vi.useRealTimers())

it('says that "Confirm" will be ready in a moment, and when it is', async () => {
  vi.useFakeTimers()
  render(ConfirmPayoutDialog, { props: { modelValue: true, picture: 'Wallet to PayPal' } })
  await nextTick()
  const shown = () => [
    screen.getByRole('status').textContent,
    screen.getByRole('button', { name: 'Confirm' }).getAttribute('aria-disabled'),
  ]
  expect(shown()).toEqual(['Ready in a moment', 'true'])
  await vi.advanceTimersByTimeAsync(PAYOUT_REST)
  expect(shown()).toEqual(['Ready', null])
})
