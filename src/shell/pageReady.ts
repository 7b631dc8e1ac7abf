import { useInAppBrowser } from '@/platform/browser'
import {
  hideSplashScreen,
  lockPortrait,
  platformName,
  statusBar,
  unlockOrientation,
  whenReady,
} from '@/platform/device'
import { followNetwork } from './roadblock/offline'
import { bearerHeader } from './session/requestHeaders'
import { pageSession } from './session/session'
import { checkSupportedVersion } from './supportedVersion'

const SPLASH_SCREEN_STAYS = 500
const LARGEST_PHONE = 992

type Step = () => unknown

function preparePhone(): void {
  setTimeout(hideSplashScreen, SPLASH_SCREEN_STAYS)
  if (Math.max(screen.availWidth, screen.availHeight) > LARGEST_PHONE) unlockOrientation()
  else lockPortrait()
  useInAppBrowser()
}

/** Starts the phone features of the registry app and of the sign-up wizard. Not needed on the web site. */
export async function newerPageReady(...furtherSteps: Step[]): Promise<void> {
  await whenReady()
  if (!pageSession.isApp) return
  followNetwork('newer')
  preparePhone()
  statusBar.show()
  for (const step of furtherSteps) step()
}

/** The same for the start page, the classic pages and the older sign-up pages. */
export async function classicPageReady(...furtherSteps: Step[]): Promise<void> {
  await whenReady()
  if (!pageSession.isApp) return
  preparePhone()
  // The server's styles for the couple's page use these classes.
  document.body.classList.add(...[platformName(), 'brand_refresh_2018_B'].filter(Boolean))
  followNetwork('classic')
  void checkSupportedVersion(bearerHeader())
  for (const step of furtherSteps) step()
}
