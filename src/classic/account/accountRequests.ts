/*
 * Sends the couple's e-mail choices and the closing of the account to the server. Each request
 * hands over an ifLost condition that describes the account once the change is in place, and the
 * form requests also read the reply, since its text decides between success and a RefusedError.
 */
import { sessionHasEnded } from '@/shell/changes/traces'
import { RefusedError } from '@/shell/failures'
import { isText } from '@/shell/guards/shape'
import type { EmailKind } from '@/shell/records/classicSetup'
import { inUserData, sendForm, sendJson } from '../shell/requests/changes'
import { reloadUserData } from '../shell/start/appData'
import { getString } from '../shell/texts'

const TIPS_SAVED = 'Result = '

export async function saveEmailKind(kind: EmailKind, isOn: boolean): Promise<void> {
  const ifLost = inUserData(({ email_preferences }) => Boolean(email_preferences[kind]) === isOn)
  await sendJson('/users/emails/preferences', { field: kind, value: Number(isOn) }, { ifLost })
}

/** Returns whether the couple now receives the tips. */
export async function saveEmailTips(isOn: boolean): Promise<boolean> {
  const getsTips = await sendForm(
    '/SendInfo/unsubscribe?j=1',
    { unsubscribe: Number(isOn) },
    {
      ifLost: inUserData((userData) => Boolean(userData.email_tips_from_wishvale) === isOn),
      read(reply) {
        // The text after the prefix carries the state: 'Result = 1' gives true and 'Result = 0'
        // gives false, while a reply without the prefix is thrown as a refusal.
        if (!isText(reply) || !reply.startsWith(TIPS_SAVED)) throw new RefusedError(reply)
        return reply.endsWith('1')
      },
    },
  )
  // With ?? a false from the reply is kept; isOn steps in just when there is no result.
  return getsTips ?? isOn
}

export async function sendClosing(fields: { select_reason: string; txt_deactivate: string }): Promise<void> {
  await sendForm('/users/close-account', fields, {
    ifLost: sessionHasEnded(reloadUserData),
    read(reply) {
      if (reply !== 'success') throw new RefusedError(reply || getString('lbl_close_acct_error'))
    },
  })
}
