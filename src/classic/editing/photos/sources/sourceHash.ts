import { router } from '../../../shell/navigation/router'
import { flash } from '../../../shell/navigation/wayBack'
import { getString } from '../../../shell/texts'
import { chooserPath } from '../chooser/pictureUsage'

/** The hash of a source below the chooser, or of the chooser itself; what followed it, such as an item's id, stays. */
export const sourceHash = (source = '', argument = router.argument) =>
  [chooserPath(), source, argument].filter(Boolean).join('/')

/** Back to the chooser, which says why. The way back then leads past the source that failed. */
export function giveUp(
  reason: 'lbl_error_getting_facebook' | 'lbl_error_getting_instagram',
  argument?: string,
): void {
  flash.AddImageError = getString(reason)
  router.replaceHash(sourceHash('', argument))
}
