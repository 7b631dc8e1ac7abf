import { forgetEarlierPages } from '@/platform/device'
import { attribution } from '@/platform/tracking/attribution'
import { withTimeout } from '@/shell/guards/withTimeout'
import { goTo, pageAddress, replacePage } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { isUsUsd } from '../../signupData'
import { mainUrl } from '../../startData'

const REPORT_TIMEOUT = 2000

async function reportRegistration(): Promise<void> {
  const report = attribution.logEvent('af_complete_registration', {
    af_registration_method: 'email',
    af_content_id: 'signup_page_email',
    af_success: true,
  })
  await withTimeout(report, REPORT_TIMEOUT)
}

/** Opens the next page for a new account. The promise never settles, because the page is being left. */
export async function enterRegistry(selectedPayPal: boolean): Promise<never> {
  if (WV.isApp) {
    await reportRegistration()
    forgetEarlierPages()
    replacePage('registry-app')
  } else {
    const screen = selectedPayPal && !isUsUsd() ? 'edit/payments/paypalcp' : 'dashboard'
    goTo(mainUrl() + pageAddress('registry-app', { screen }))
  }
  return new Promise(() => undefined)
}
