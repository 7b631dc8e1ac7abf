/*
 * Tests that the button takes back its loading signal when the Amazon login script fails to load,
 * and that it shows an alert outside the app only.
 */
import { render, screen } from '@testing-library/vue'
import { expect, it, onTestFinished, vi } from 'vitest'
import { WV } from '@/shell/session/wv'
import AmazonGcRedeemButton from './AmazonGcRedeemButton.vue'

vi.mock('@/platform/services/amazonLogin', () => ({
  loadAmazonLogin: () => Promise.reject(new Error('No script')),
}))

it.each([
  [true, 0],
  [false, 1],
])('removes the overlay when the script cannot be loaded (in the app: %s)', async (isApp, alerts) => {
  // WV is a shared object, so the old value is put back after each case.
  const wasApp = WV.isApp
  onTestFinished(() => void Object.assign(WV, { isApp: wasApp }))
  Object.assign(WV, { isApp })
  const alert = vi.fn()
  vi.stubGlobal('alert', alert)
  const { emitted } = render(AmazonGcRedeemButton)
  await screen.findByRole('button', { name: 'Login with Amazon' })
  expect(emitted('amazonLoading')).toEqual([[true], [false]])
  expect(alert).toHaveBeenCalledTimes(alerts)
})
