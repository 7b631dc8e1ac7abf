import { isRecord, WrongAnswerError } from '@/shell/guards/shape'
import { loadCurrent } from '@/shell/loads/loadCurrent'
import type { ClassicContacts } from '@/shell/records/classicSharing'
import { App } from '../app'
import { formClient } from '../requests/clients'

type ContactId = number | string

/** The groups of the address book. The server assigns the first two, the couple the others. */
export const GIFT_GIVER = 2
export const FOLLOWER = 3
export const WEDDING_GUEST = 6
export const WEDDING_PARTY = 7

export async function loadContacts(): Promise<void> {
  const { data } = await loadCurrent(() => formClient.get<unknown>('/SendInfo/contactdata'))
  if (!isRecord(data) || !data.contacts) throw new WrongAnswerError('an address book')
  App.userData.contacts = data as unknown as ClassicContacts
}

/** 1 if the contact belongs to the group, otherwise 0. */
export function isGroup(contactId: ContactId, groupId: number): 0 | 1 {
  const { contacts } = App.userData
  return contacts && contacts.contactGroups[contactId]?.[groupId] ? 1 : 0
}

export function doesContactExist(email: string): boolean {
  const { contacts } = App.userData
  return contacts && contacts.contacts.some((row) => row[2] === email.trim())
}
