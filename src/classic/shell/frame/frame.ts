import { nextTick, reactive } from 'vue'
import { holdSlide, releaseSlide } from '@/platform/pageTransitions'
import { replacePage } from '@/shell/pages'
import type { ClassicUserData } from '@/shell/records/classic'
import { dropFocus } from '@/ui/dropFocus'
import { App } from '../app'
import { classicApiClient } from '../requests/clients'
import { router } from '../navigation/router'
import { RouterConfig } from '../navigation/routerConfig'
import type { ScreenName } from '../navigation/screens'

interface Shown {
  /** The section whose menu the side bar shows. */
  menu: string
  shortHashList: string[]
  activeComponent: ScreenName | undefined
}

const SLIDE_WAITS = 100

/** What stands around the current screen, and what it can ask for. */
export const frame = reactive({
  menu: '',
  /** The hash's segments after the section. */
  shortHashList: [] as string[],
  activeComponent: undefined as ScreenName | undefined,
  isNavBarFaded: false,
  /** The page is on its way to the registry app. */
  isLeaving: false,
})

export const fadeNavBar = () => void (frame.isNavBarFaded = true)
export const unfadeNavBar = () => void (frame.isNavBarFaded = false)

/** Makes the side bar show a section's menu. */
export const menuHandler = (section: string) => void (frame.menu = section)

let newest: Shown
/** The step of the set-up that follows the sign-up; its questions are over then. */
let stepAfterSignup: string | undefined

function show(): void {
  if (newest.activeComponent !== frame.activeComponent) dropFocus()
  Object.assign(frame, newest)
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
  // By then a newer hash may have been shown at once; the waiting slide still has to run, or the phone stays
  // on its picture of the page.
  setTimeout(() => {
    show()
    void nextTick(releaseSlide)
  }, SLIDE_WAITS)
}

function leaveForDashboard(): void {
  frame.isLeaving = true
  replacePage('registry-app', App.isApp ? undefined : { screen: 'dashboard' })
}

/** Shows the screen of an accepted hash. */
export function showHash(hashList: string[]): void {
  const [first = '', ...shortHashList] = hashList
  const subPage = RouterConfig.defaultSubPage(first)
  if (hashList.length === 1 && subPage) return void router.gotoHash(`${first}/${subPage}`)

  const menu = first || RouterConfig.getDefaultSection()
  const { isES, isPL, needToSetupAccount } = App.userData
  if (needToSetupAccount && stepAfterSignup && router.hash !== stepAfterSignup) {
    return void router.gotoHash(stepAfterSignup)
  }
  const staysClassic = isES || isPL
  if (menu === 'dashboard' && !staysClassic) return leaveForDashboard()

  let activeComponent = RouterConfig.findComponent(router.hash)
  if (!router.recognizedPath) {
    if (!staysClassic && !needToSetupAccount) return leaveForDashboard()
    activeComponent = RouterConfig.findComponent(RouterConfig.getDefaultHash())
  }
  newest = { menu, shortHashList, activeComponent }
  changeScreen(hashList)
}

/** Ends the first-run set-up for good and goes on to a hash, or to the first thing to do after it. */
export async function finishSetup(hash?: string): Promise<void> {
  App.userData.needToSetupAccount = false
  App.isFirstLaunch = true
  frame.activeComponent = 'LoadingContainer'
  await nextTick()
  router.setDirty(false)
  router.gotoHash(hash ?? RouterConfig.getDefaultSection())
}

/** Called by the set-up step that has signed the couple up, with the user record of the service's answer. */
export async function finishStep2(userData: ClassicUserData): Promise<void> {
  if (App.userData.partner) {
    classicApiClient.post('/users/setup/save', userData).catch(console.error)
  }
  const { partner, payments, isES } = userData
  const isAmerican = payments.currencycode === 'USD' && payments.countrycode === 'US'
  App.userData = { ...userData, needToSetupAccount: true }
  if (partner === 'TARGET') stepAfterSignup = 'setup/claimed'
  else if (isAmerican && !isES) stepAfterSignup = 'setup/giftcards'
  else return finishSetup()
  router.gotoHash(stepAfterSignup)
}
