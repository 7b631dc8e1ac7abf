import { promiseTimeout } from '@vueuse/core'
import { reportThenGo } from '@/shell/native/reportThenGo'
import { goTo } from '@/shell/pages'
import { classicScreen } from '../../addresses/screens'
import { useUserAttributesStore, type SeenMark } from '../../store/user_attributes'

/** The next call to action comes up in the same place; the rest of a double tap must not reach it. */
const DOUBLE_TAP = 700

/** Remembers that a call to action was followed, so that it does not come back. True when that succeeded. */
export async function markSeen(mark: SeenMark): Promise<boolean> {
  try {
    await useUserAttributesStore().markSeen(mark)
    return true
  } catch (error) {
    console.error(`${mark} is offered again:`, error)
    return false
  }
}

/** The same, then looks what is next. */
export async function moveOn(mark: SeenMark): Promise<void> {
  if (!(await markSeen(mark))) return
  await promiseTimeout(DOUBLE_TAP)
  await useUserAttributesStore().refresh()
}

/** The same for a step on another screen, which does not wait for the record. */
export function moveOnAt(address: string, mark: SeenMark): Promise<void> {
  const recorded = moveOn(mark)
  goTo(address)
  return recorded
}

/** Settles once the couple is on its way, so that a second tap changes nothing. */
export function reportAndGo(event: string, go: () => void): Promise<void> {
  return new Promise((resolve) => {
    reportThenGo(event, {}, () => {
      go()
      resolve()
    })
  })
}

export const share = () => reportAndGo('Share Dash Banner', () => goTo(classicScreen('share/url')))
