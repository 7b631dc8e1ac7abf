import { nextTick, reactive } from 'vue'
import { holdSlide, releaseSlide } from '@/platform/pageTransitions'
import { productAnalytics } from '@/platform/tracking/analytics'
import { replacePage } from '@/shell/pages'
import { dropFocus } from '@/ui/keptFocus'
import { App } from '../shell/app'
import { router } from '../shell/navigation/router'
import { frame } from '../shell/screen/frame'
import { movedTo } from './movedScreens'
import { RouterConfig, type Found } from './routerConfig'
import type { ScreenName } from './screens'

const SLIDE_WAITS = 100

/** The state of the root component. */
export const shown = reactive({
  activeComponent: undefined as ScreenName | undefined,
  /** The parts of the hash after the section. */
  shortHashList: [] as string[],
  /** The address in the registry app that is being opened. */
  leavingFor: undefined as string | undefined,
})

let newest: Found & { menu: string; shortHashList: string[] }

/** Screen and argument change together, so that the old screen never gets the argument of the new one. */
function show(): void {
  const { screen, recognizedPath, argument, menu, shortHashList } = newest
  if (screen !== shown.activeComponent) dropFocus()
  Object.assign(shown, { activeComponent: screen, shortHashList, leavingFor: undefined })
  Object.assign(frame, { menu, isBetweenScreens: false })
  Object.assign(router, { recognizedPath, argument })
  window.scrollTo(0, 0)
}

function changeScreen(hashList: string[]): void {
  const isSliding =
    App.isApp &&
    App.isMobile &&
    !router.blockNativeTransition &&
    (hashList.length > 1 || hashList.length !== router.oldHash.length)
  router.blockNativeTransition = false
  if (!isSliding) return show()
  holdSlide(hashList.length < router.oldHash.length ? 'right' : 'left')
  // A newer hash may have been shown already. The transition still has to run, or the phone keeps showing its
  // screenshot of the page.
  setTimeout(() => {
    show()
    void nextTick(releaseSlide)
  }, SLIDE_WAITS)
}

/** Opens the registry app. The current screen and its menus stay until the other page is there. */
function leaveFor(screen = ''): void {
  // A redirected hash is shown twice.
  if (shown.leavingFor === screen) return
  shown.leavingFor = screen
  shown.activeComponent ??= 'LoadingContainer'
  if (screen === 'share/url') productAnalytics.track('Sharing Method Selected', { Method: 'url' })
  replacePage('registry-app', screen ? { screen } : undefined)
}

const leaveForDashboard = () => leaveFor(App.isApp ? undefined : 'dashboard')

/** The redirect for a hash that has no screen for this couple. */
function redirectOf([section = '', ...rest]: string[]): string | undefined {
  const { needToSetupAccount, publishPath } = App.userData
  if (needToSetupAccount && frame.stepAfterSignup) {
    return router.hash === frame.stepAfterSignup ? undefined : frame.stepAfterSignup
  }
  if (section === 'share' && !publishPath && !needToSetupAccount) {
    return rest[0] === 'print' && rest[1] ? 'publish/share/print-cards/save-the-date' : 'publish'
  }
  const subPage = RouterConfig.defaultSubPage(section)
  return subPage && !rest.length ? `${section}/${subPage}` : undefined
}

/** Shows the screen of an accepted hash. */
export function showHash(hashList: string[]): void {
  const redirect = redirectOf(hashList)
  if (redirect) return router.replaceHash(redirect)

  const [section = '', ...shortHashList] = hashList
  const menu = section || RouterConfig.getDefaultSection()
  const { isES, isPL, needToSetupAccount } = App.userData
  const staysClassic = isES || isPL
  if (menu === 'dashboard' && !staysClassic) return leaveForDashboard()

  let found = RouterConfig.findComponent(router.hash)
  if (!found.recognizedPath) {
    if (!staysClassic && !needToSetupAccount) return leaveForDashboard()
    found = RouterConfig.findComponent(RouterConfig.getDefaultHash())
  }
  const moved = movedTo(found)
  if (moved) return leaveFor(moved)
  newest = { ...found, menu, shortHashList }
  changeScreen(hashList)
}
