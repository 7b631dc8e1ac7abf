import './styles/theme.scss'
import { startRegistryApp } from '@/app/frame/start'
import { initAppsFlyer } from '@/shell/native/deepLinks'
import { acceptPushToken } from '@/shell/native/pushNotifications'
import { newerPageReady } from '@/shell/pageReady'
import { showFailedToLoadUserData } from '@/shell/roadblock/roadblock'
import { unlessSignedOut } from '@/shell/session/signOut'
import { WV } from '@/shell/session/wv'
import { checkSupportedVersion } from '@/shell/supportedVersion'

void newerPageReady(checkSupportedVersion, initAppsFlyer, acceptPushToken)

// The wedding address serves this page too, with the website alone.
const isGuest = !WV.isApp && WV.preview_status === false && !location.pathname.startsWith('/our-registry')
if (isGuest) {
  import('@/app/site/page/startGuestSite').then(
    ({ startGuestSite }) => startGuestSite(),
    () => showFailedToLoadUserData(() => location.reload()),
  )
} else unlessSignedOut(startRegistryApp)
