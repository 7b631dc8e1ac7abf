import { App } from '../app'
import { menuHandler } from '../screen/frame'
import { router } from './router'

/** Shows a section's side menu and opens a hash. */
function goto(menuName: string, hash: string, press?: Event): void {
  press?.preventDefault()
  if (!App.isMobile) menuHandler(menuName)
  router.gotoHash(hash)
}

/** Returns from a form to its menu. */
export function gotoMenu(press?: Event): void {
  press?.preventDefault()
  if (App.isMobile) router.gotoHash('edit')
  else menuHandler('edit')
}

export const gotoEditContact = (press?: Event) => goto('edit', 'edit/contact', press)
