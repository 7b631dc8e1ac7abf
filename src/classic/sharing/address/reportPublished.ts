import { advertisingTag } from '@/platform/tracking/advertising'
import { App } from '../../shell/app'
import { trackGAView } from '@/shell/native/trackGA'

/** Reports a published page to analytics and, on the web site, to advertising. */
export function reportPublished(): void {
  trackGAView('/googlefunnel/publish')
  if (App.isApp) return
  trackGAView({ hitCallback: () => advertisingTag('facebook', 'trackCustom', 'Publish') })
  trackGAView({})
}
