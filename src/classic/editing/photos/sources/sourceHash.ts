import { router } from '../../../shell/navigation/router'
import { chooserPath } from '../pictureUsage'

/** The hash of a source below the chooser, or of the chooser itself; what followed it, such as an item's id, stays. */
export const sourceHash = (source = '', argument = router.argument) =>
  [chooserPath(), source, argument].filter(Boolean).join('/')
