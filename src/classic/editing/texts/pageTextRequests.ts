import { RefusedError } from '@/shell/failures'
import { isSame, trimmed } from '@/shell/forms/values'
import { expectShape, isRecord, isText, shape } from '@/shell/guards/shape'
import type { ClassicUserData } from '@/shell/records/classic'
import { App } from '../../shell/app'
import { inUserData, sendForm, userDataHolds } from '../../shell/requests/changes'
import { getString } from '../../shell/texts'

const hasGreeting = shape<{ greeting: string }>({ greeting: isText })

function readGreeting(reply: unknown): string {
  const { message, error, data } = expectShape(reply, isRecord, 'a reply with the greeting')
  if (message !== 'Success') throw new RefusedError(reply)
  if (error) throw new RefusedError({ error })
  return expectShape(data, hasGreeting, 'the greeting').greeting
}

/** Returns the greeting as the server has stored it. */
export async function saveGreeting(greeting: string): Promise<string> {
  const ifLost = userDataHolds({ txt_greeting: greeting })
  const stored = await sendForm('/users/registry/greeting', { greeting }, { ifLost, read: readGreeting })
  return stored ?? App.userData.txt_greeting
}

/** Older routes respond with "success" or with an error message, both as plain text. */
function readSuccess(reply: unknown): void {
  if (reply !== 'success') throw new RefusedError(reply || getString('js_error_try_again'))
}

export type Contact = Pick<ClassicUserData, 'contact_name' | 'contact_phone' | 'contact_email'>

export async function saveContact(contact: Contact): Promise<void> {
  await sendForm('/SendInfo/contact?j=1', contact, { read: readSuccess, ifLost: userDataHolds(contact) })
}

export const linkRows = [1, 2, 3] as const
export type Information = Pick<
  ClassicUserData,
  'txt_wedding_additional_info' | `additional_info_${'name' | 'link'}${(typeof linkRows)[number]}`
>

/** The server can remove empty rows between others. */
const plain = (information: Information) =>
  trimmed([
    information.txt_wedding_additional_info,
    ...linkRows
      .map((row) => [information[`additional_info_name${row}`], information[`additional_info_link${row}`]])
      .filter(([name]) => name),
  ])

export async function saveInformation(typed: Information): Promise<void> {
  const rows = linkRows.flatMap((row) => [
    [`wed_info_name${row}`, typed[`additional_info_name${row}`]],
    [`wed_info_link${row}`, typed[`additional_info_link${row}`]],
  ])
  const fields = { wedding_more_info: typed.txt_wedding_additional_info, ...Object.fromEntries(rows) }
  await sendForm('/SendInfo/wedding_info?j=1', trimmed(fields), {
    read: readSuccess,
    ifLost: inUserData((userData) => isSame(plain(userData), plain(typed))),
  })
}
