/*
 * Holds the entries of the guest book and lets guests sign it and the couple delete from it. Both
 * actions first settle the site's id, then send, and touch the shared `entries` only after
 * success.
 */
import { defineStore } from 'pinia'
import { additionsTo } from '@/shell/changes/traces'
import { listOf } from '@/shell/guards/shape'
import { isGuestBookEntry } from '@/shell/records/website'
import { sendChange, sendForData } from '../requests/changes'
import { useListResource } from '../requests/useListResource'
import { useSiteStore } from './site'

/** An entry as the guest sends it. The e-mail address is not published. */
export interface Signature {
  message: string
  name: string
  email: string
}

export const useGuestBookStore = defineStore('guest_book', () => {
  const list = useListResource('guest_book', isGuestBookEntry)
  const entries = list.guest_book

  // Without a loaded list there is nothing to compare with, so undefined is given instead of an
  // empty list, which would make old entries look new.
  const additions = additionsTo(list.load, () => (list._ts.value > 0 ? entries.value : undefined))

  /** The id is part of the section, but can be missing there. */
  const withSiteId = async (site_id: number | null) => ({
    siteId: site_id ?? (await useSiteStore().siteId()),
  })

  /** `token` is the bot protection token. */
  async function sign(signature: Signature, site_id: number | null, token: string): Promise<void> {
    const body = { ...signature, ...(await withSiteId(site_id)), token }
    const signed = await sendForData('/resources/update-guestbook', body, {
      expect: listOf(isGuestBookEntry),
      ifLost: additions(JSON.stringify(signature), (added) =>
        added.some(({ name, message }) => name === signature.name && message === signature.message),
      ),
    })
    // The answer to a signature is the whole list, so it replaces the entries.
    if (signed) entries.value = signed
  }

  async function remove(guestBookId: number, site_id: number | null): Promise<void> {
    const isMade = () => !entries.value.some(({ id }) => id === guestBookId)
    // If the reply is lost, the entry's absence after a reload shows that it was deleted.
    await sendChange(
      '/users/resources/guest-book-trash',
      { guestBookId, ...(await withSiteId(site_id)) },
      { ifLost: { reload: list.load, isMade, isRefusedIfRepeated: true } },
    )
    // Removes the entry at once. The reload that follows is not awaited, so the caller does not
    // wait for it.
    entries.value = entries.value.filter(({ id }) => id !== guestBookId)
    void list.refresh()
  }

  return { ...list, sign, remove }
})
