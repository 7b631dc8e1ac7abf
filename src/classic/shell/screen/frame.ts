import { nextTick, reactive } from 'vue'
import { App } from '../app'
import { router } from '../navigation/router'

/** The state of the page around the current screen. */
export const frame = reactive({
  /** The section whose menu is shown in the side bar. */
  menu: '',
  isNavBarFaded: false,
  /** The next screen is loading. */
  isBetweenScreens: false,
  /** The set-up step after the sign-up, when all questions were answered. */
  stepAfterSignup: '',
})

export const fadeNavBar = () => void (frame.isNavBarFaded = true)
export const unfadeNavBar = () => void (frame.isNavBarFaded = false)

/** Shows a section's menu in the side bar. */
export const menuHandler = (section: string) => void (frame.menu = section)

/** Ends the first-run set-up and opens a hash, by default the first step after it. */
export async function finishSetup(hash = 'design'): Promise<void> {
  App.userData.needToSetupAccount = false
  App.isFirstLaunch = true
  Object.assign(frame, { isBetweenScreens: true, stepAfterSignup: '' })
  await nextTick()
  router.setDirty(false)
  router.gotoHash(hash)
}
