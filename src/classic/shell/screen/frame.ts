import { nextTick, reactive } from 'vue'
import { App } from '../app'
import { router } from '../navigation/router'

/** What stands around the current screen, and what it can ask for. */
export const frame = reactive({
  /** The section whose menu the side bar shows. */
  menu: '',
  isNavBarFaded: false,
  /** The screen has gone, and the next one is not there yet. */
  isBetweenScreens: false,
  /** The step of the set-up that follows the sign-up; its questions are over then. */
  stepAfterSignup: '',
})

export const fadeNavBar = () => void (frame.isNavBarFaded = true)
export const unfadeNavBar = () => void (frame.isNavBarFaded = false)

/** Makes the side bar show a section's menu. */
export const menuHandler = (section: string) => void (frame.menu = section)

/** Ends the first-run set-up for good and goes on to a hash, or to the first thing to do after it. */
export async function finishSetup(hash = 'design'): Promise<void> {
  App.userData.needToSetupAccount = false
  App.isFirstLaunch = true
  Object.assign(frame, { isBetweenScreens: true, stepAfterSignup: '' })
  await nextTick()
  router.setDirty(false)
  router.gotoHash(hash)
}
