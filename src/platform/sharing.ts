import { attempt } from './attempt'
import { isIOS } from './device'
import { pageGlobal } from './pageGlobals'

type Done = (result?: unknown) => void

interface SharingPlugin {
  canShareVia(app: string, text: string, subject: null, file: string, link: null, yes: Done, no: Done): void
  share(text: string, subject: null, file: string, link: null, done: Done, failed: Done): void
  shareViaTwitter(text: string, file: string, link: null, done: Done, failed: Done): void
}

interface InstagramPlugin {
  isInstalled(done: (error: unknown, installed?: unknown) => void): void
  share(picture: string, done: Done): void
}

interface Post {
  text: string
  /** URL of the picture. */
  picture: string
}

const sharing = () => pageGlobal<{ socialsharing?: SharingPlugin }>('plugins')?.socialsharing
const instagram = () => pageGlobal<InstagramPlugin>('Instagram')

/** False without the plugin or the other app. */
function askWhether(ask: (yes: Done, no: Done) => void): Promise<boolean> {
  return new Promise<boolean>((resolve) =>
    ask(
      () => resolve(true),
      () => resolve(false),
    ),
  ).catch(() => false)
}

export function canShareViaTwitter({ text, picture }: Post): Promise<boolean> {
  return askWhether((yes, no) => {
    const plugin = sharing()
    if (plugin) plugin.canShareVia('twitter', text, null, picture, null, yes, no)
    else no()
  })
}

/** iPhones no longer have a window for Twitter, and the plugin ends the app when it opens one. */
export function shareViaTwitter({ text, picture }: Post): void {
  attempt(() =>
    isIOS()
      ? sharing()?.share(text, null, picture, null, console.debug, console.debug)
      : sharing()?.shareViaTwitter(text, picture, null, console.debug, console.debug),
  )
}

export function isInstagramInstalled(): Promise<boolean> {
  return askWhether((yes, no) => {
    const plugin = instagram()
    if (plugin) plugin.isInstalled((error, installed) => (!error && installed ? yes() : no()))
    else no()
  })
}

/** Opens Instagram with a picture, given as a data URL. */
export function shareToInstagram(picture: string): void {
  attempt(() => instagram()?.share(picture, console.debug))
}
