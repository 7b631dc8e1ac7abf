import { App } from '../app'
import { formClient } from '../requests/clients'
import { router } from '../navigation/router'
import { getString } from '../texts'
import { pageLink } from './pageLink'

const withoutBlanks = (text: string) => text.replace(/\s/g, '')

/** The URL of the couple's page with two hashtags. */
export function getSocialShareString(): string {
  const { publishPath } = App.userData
  return `${pageLink()} #${publishPath} #${withoutBlanks(getString('site_name'))}`
}

/** Reports a shared picture to analytics. Errors are ignored. */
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
