import { advertisingTag } from '@/platform/tracking/advertising'
import { App } from '../../shell/app'
import { trackGAView } from '@/shell/native/trackGA'

/** Tells the analytics services of a published page; the web site counts it as a conversion too. */
export function reportPublished(): void {
  trackGAView('/googlefunnel/publish')
  if (App.isApp) return
  trackGAView({ hitCallback: () => advertisingTag('facebook', 'trackCustom', 'Publish') })
  trackGAView({})
}
