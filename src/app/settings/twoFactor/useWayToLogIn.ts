import { useEventListener } from '@vueuse/core'
import { backToThisScreen } from '@/shell/linkedScreen'
import { replacePage } from '@/shell/pages'
import { forgetLogIn } from '@/shell/start/registryApp'

/**
 * For the code pages. Android's Back button returns to the start page. Otherwise it would leave the app, and only this
 * couple could log in.
 */
export function useWayToLogIn(): void {
  forgetLogIn()
  useEventListener(document, 'backbutton', () => replacePage('index', { query: backToThisScreen() }))
}
