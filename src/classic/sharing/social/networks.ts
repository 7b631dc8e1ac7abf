import { openOutside } from '@/platform/browser'
import { isAndroid, isIOS } from '@/platform/device'
import { showAlert } from '@/platform/dialogs'
import { settings } from '@/platform/settings'
import {
  canShareViaTwitter,
  isInstagramInstalled,
  shareToInstagram,
  shareViaTwitter,
} from '@/platform/sharing'
import { fetchPicture } from '@/shell/fetchPicture'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { pageLink } from '../../shell/sharing/pageLink'
import { getSocialShareString, trackMemeShare } from '../../shell/sharing/socialSharing'
import { format, getString } from '../../shell/texts'

const pictureOf = (config: string) => App.userData.meme.generated[config] ?? ''

async function offerApp(name: string, pages: { android: string; ios: string }): Promise<void> {
  await showAlert(format(getString('app_not_installed_try_again'), name))
  if (isAndroid()) openOutside(pages.android)
  else if (isIOS()) openOutside(pages.ios)
}

/** In the app the picture is passed to the network's app. On the web site a screen has instructions. */
export async function shareInstagram(config: string): Promise<void> {
  if (!App.isApp) {
    void trackMemeShare('instagram', config)
    return void router.gotoHash(`share/social/instagram/${config}`)
  }
  const picture = await fetchPicture(pictureOf(config))
  if (!(await isInstagramInstalled())) return offerApp('Instagram', settings.networks.instagramApp)
  void trackMemeShare('instagram', config)
  shareToInstagram(picture)
}

export async function shareTwitter(config: string): Promise<void> {
  if (!App.isApp) {
    void trackMemeShare('twitter', config)
    return void router.gotoHash(`share/social/twitter/${config}`)
  }
  const post = { text: getSocialShareString(), picture: pictureOf(config) }
  if (isAndroid() && !(await canShareViaTwitter(post))) {
    return offerApp('Twitter', settings.networks.twitterApp)
  }
  void trackMemeShare('twitter', config)
  shareViaTwitter(post)
}

/** Opens the network's page for a new pin, with the classic URL of the couple's page. */
export function postPin(config: string, description: string): void {
  const query = new URLSearchParams({
    media: pictureOf(config),
    description,
    url: pageLink({ isClassic: true }),
  })
  // Apps that open such a link on a phone can show a "+" in place of each space.
  const address = `${settings.networks.pinterestPins}?${String(query).replaceAll('+', '%20')}`
  void trackMemeShare('pinterest', config, description)
  openOutside(App.isApp ? address : `/Redirect?u=${encodeURIComponent(address)}`)
  router.replaceHash('share/social')
}
