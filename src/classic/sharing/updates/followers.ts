import type { ContactRow } from '@/shell/records/contacts'
import { App } from '../../shell/app'
import { FOLLOWER, isGroup } from '../../shell/sharing/contactBook'

/** The contacts who receive every update. */
export function followers(): ContactRow[] {
  const { contacts } = App.userData
  return contacts ? contacts.contacts.filter((row) => isGroup(row[3], FOLLOWER)) : []
}
