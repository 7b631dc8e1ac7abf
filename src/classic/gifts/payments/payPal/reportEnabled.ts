import { advertisingTag } from '@/platform/tracking/advertising'
import { trackGAView } from '@/shell/native/trackGA'
import { App } from '../../../shell/app'
import { router } from '../../../shell/navigation/router'

/** Reports to analytics that guests can now pay by card. */
export function reportEnabled(): void {
  trackGAView('/CreditCards-Enabled')
  if (App.isApp) return
  const page = `${location.pathname}#${router.hash}`
  trackGAView({ page, hitCallback: () => advertisingTag('facebook', 'trackCustom', 'EnablePayPal') })
  trackGAView(page)
}
