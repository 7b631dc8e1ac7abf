import { router } from '../../../shell/navigation/router'
import { flash } from '../../../shell/navigation/wayBack'
import { getString } from '../../../shell/texts'
import { chooserPath } from '../chooser/pictureUsage'

/** The hash of a source or of the chooser, with the same last part, such as an item's id. */
export const sourceHash = (source = '', argument = router.argument) =>
  [chooserPath(), source, argument].filter(Boolean).join('/')

/** Returns to the chooser, which shows the error. The failed source is removed from the history. */
export function giveUp(
  reason: 'lbl_error_getting_facebook' | 'lbl_error_getting_instagram',
  argument?: string,
): void {
  flash.AddImageError = getString(reason)
  router.replaceHash(sourceHash('', argument))
}
