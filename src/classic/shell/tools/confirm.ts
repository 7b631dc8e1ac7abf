import { askConfirm } from '@/platform/dialogs'
import { getString } from '../texts'

const YES = 2

/** Asks a yes-or-no question and answers once the couple has; a dismissed question means no. */
export async function confirm(message: string, title?: string): Promise<boolean> {
  const pressed = await askConfirm(message, {
    title: title ?? getString('spa_paypal_confirm'),
    buttons: ['No', getString('lbl_yes')],
    yes: YES,
  })
  return pressed === YES
}
