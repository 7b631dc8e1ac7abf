import { readAs } from '@/shell/guards/shape'
import { loadCurrent } from '@/shell/loads/loadCurrent'
import { useBackgroundLoad } from '@/shell/loads/useBackgroundLoad'
import { isContactBook } from '@/shell/records/classicSharing'
import type { ContactRow } from '@/shell/records/contacts'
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
  App.userData.contacts = readAs(data, isContactBook, 'an address book')
}

/** For a screen that can do without the address book, which the couple's record may not contain. */
export function useContactBook(): void {
  const load = useBackgroundLoad(loadContacts)
  if (!App.userData.contacts) load()
}

/** Empty until the address book is loaded. */
export const contactRows = (): ContactRow[] => App.userData.contacts?.contacts ?? []

/** 1 if the contact belongs to the group, otherwise 0. */
export function isGroup(contactId: ContactId, groupId: number): 0 | 1 {
  return App.userData.contacts?.contactGroups[contactId]?.[groupId] ? 1 : 0
}

export const doesContactExist = (email: string): boolean =>
  contactRows().some((row) => row[2] === email.trim())
