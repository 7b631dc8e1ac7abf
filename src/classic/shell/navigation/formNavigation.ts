import { App } from '../app'
import { menuHandler } from '../screen/frame'
import { router } from './router'

/** Opens a section's menu at the side, where there is one, and goes to a hash. */
export function goto(menuName: string, hash: string, press?: Event): void {
  press?.preventDefault()
  if (!App.isMobile) menuHandler(menuName)
  router.gotoHash(hash)
}

/** Back from a form to the menu it was opened from. */
export function gotoMenu(press?: Event): void {
  press?.preventDefault()
  if (App.isMobile) router.gotoHash('edit')
  else menuHandler('edit')
}

export const gotoEditContact = (press?: Event) => goto('edit', 'edit/contact', press)
