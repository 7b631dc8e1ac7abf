import { hasError, RefusedError } from '@/shell/failures'
import { readAs, isRecord, isText, shape } from '@/shell/guards/shape'
import type { ClassicUserData } from '@/shell/records/classic'
import { App } from '../../shell/app'
import { sendForm, userDataHolds } from '../../shell/requests/changes'
import { getString } from '../../shell/texts'

const hasGreeting = shape<{ greeting: string }>({ greeting: isText })

function readGreeting(reply: unknown): string {
  const { message, error, data } = readAs(reply, isRecord, 'a reply with the greeting')
  if (message !== 'Success') throw new RefusedError(reply)
  if (hasError(reply)) throw new RefusedError({ error })
  return readAs(data, hasGreeting, 'the greeting').greeting
}

/** Returns the greeting as the server has stored it. */
export async function saveGreeting(greeting: string): Promise<string> {
  const ifLost = userDataHolds({ txt_greeting: greeting })
  const stored = await sendForm('/users/registry/greeting', { greeting }, { ifLost, read: readGreeting })
  return stored ?? App.userData.txt_greeting
}

/** Older routes respond with "success" or with an error message, both as plain text. */
export function readSuccess(reply: unknown): void {
  if (reply !== 'success') throw new RefusedError(reply || getString('js_error_try_again'))
}

export type Contact = Pick<ClassicUserData, 'contact_name' | 'contact_phone' | 'contact_email'>

export async function saveContact(contact: Contact): Promise<void> {
  await sendForm('/SendInfo/contact?j=1', contact, { read: readSuccess, ifLost: userDataHolds(contact) })
}
