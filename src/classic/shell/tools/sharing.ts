import { isRecord } from '@/shell/guards/shape'
import type { ClassicContacts } from '@/shell/records/classic'
import { App } from '../app'
import { formClient } from '../requests/clients'
import { router } from '../navigation/router'
import { getString } from '../texts'

const withoutBlanks = (text: string) => text.replace(/\s/g, '')

/** The address of the couple's page with its two hashtags. */
export function getSocialShareString(): string {
  const { useSite, publishPath } = App.userData
  const site = App.isApp ? App.wvHost.slice(0, -1) : `https://${location.hostname}`
  const path = useSite ? '/site/' : getString('slash_wedding_slash')
  return `${site}${path}${publishPath} #${publishPath} #${withoutBlanks(getString('site_name'))}`
}

/** Reports a shared picture; the couple's sharing does not depend on it. */
export async function trackMemeShare(
  network: string,
  picture = router.argument,
  message?: string,
  postid?: string,
): Promise<void> {
  const memerid = App.userData.meme?.generated[picture]?.split('_').at(-1)?.slice(0, -4)
  const report = { k: network, memerid, ...(message && { message }), ...(postid && { postid }) }
  try {
    await formClient.post('/BridgeSubmit/shared', report)
    App.userData.hasShared = true
  } catch (error) {
    console.debug('The shared picture was not reported:', error)
  }
}

/** Gives the address book as it is now, or nothing when it could not be read. */
export async function refreshContacts(): Promise<ClassicContacts | undefined> {
  try {
    const { data } = await formClient.get<unknown>('/SendInfo/contactdata')
    if (!isRecord(data) || !data.contacts) return undefined
    App.userData.contacts = data as unknown as ClassicContacts
    return App.userData.contacts
  } catch (error) {
    console.error(error)
    return undefined
  }
}
