import { promiseTimeout } from '@vueuse/core'
import { reportThenGo } from '@/shell/native/reportThenGo'
import { goTo } from '@/shell/pages'
import { classicScreen } from '../../addresses/screens'
import { useUserAttributesStore, type SeenMark } from '../../store/user_attributes'

/** The next call to action appears in the same place, where a double tap must not press it. */
const DOUBLE_TAP = 700

/** Records that a call to action was used, so that it does not appear again. Returns whether that succeeded. */
export async function markSeen(mark: SeenMark): Promise<boolean> {
  try {
    await useUserAttributesStore().markSeen(mark)
    return true
  } catch (error) {
    console.error(`${mark} is offered again:`, error)
    return false
  }
}

/** Records it, then shows the next call to action. */
export async function moveOn(mark: SeenMark): Promise<void> {
  if (!(await markSeen(mark))) return
  await promiseTimeout(DOUBLE_TAP)
  await useUserAttributesStore().refresh()
}

/** Records it without waiting, for a step on another screen. */
export function moveOnAt(address: string, mark: SeenMark): Promise<void> {
  const recorded = moveOn(mark)
  goTo(address)
  return recorded
}

/** Resolves once the navigation has started, so that a second tap does nothing. */
export function reportAndGo(event: string, go: () => void): Promise<void> {
  return new Promise((resolve) => {
    reportThenGo(event, {}, () => {
      go()
      resolve()
    })
  })
}

export const share = () => reportAndGo('Share Dash Banner', () => goTo(classicScreen('share/url')))
