import { isConfirmed } from '@/platform/dialogs'
import { getString } from '../texts'

/** A yes-or-no question in the page's language. */
export const confirm = (message: string, title = getString('spa_paypal_confirm')): Promise<boolean> =>
  isConfirmed(message, { title, yes: getString('lbl_yes') })
