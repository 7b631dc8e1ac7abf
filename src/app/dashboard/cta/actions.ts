import { reportThenGo } from '@/shell/native/reportThenGo'
import { goTo } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { apiClient } from '../../requests/apiClient'
import { classicScreen } from '../../addresses/screens'
import { useUserAttributesStore } from '../../store/user_attributes'

/** The next call to action comes up in the same place; the rest of a double tap must not reach it. */
const DOUBLE_TAP = 700

type SeenMark = 'honeymoon-hub-cta' | 'design-site' | 'download-qr-cta' | 'setup-rsvp'

/** Remembers that a call to action was followed, so that it does not come back. True when that succeeded. */
export async function markSeen(mark: SeenMark): Promise<boolean> {
  try {
    const { status } = await apiClient.post(
      `/users/resources/set-${mark}-attribute`,
      { user_id: WV.user_id },
      // Arrives also when the page is left meanwhile.
      { adapter: 'fetch', fetchOptions: { keepalive: true } },
    )
    return status === 200
  } catch (error) {
    console.error(`${mark} is offered again:`, error)
    return false
  }
}

/** The same, then looks what is next. */
export async function moveOn(mark: SeenMark): Promise<void> {
  if (!(await markSeen(mark))) return
  await new Promise((resolve) => setTimeout(resolve, DOUBLE_TAP))
  const attributes = useUserAttributesStore()
  await attributes.load().catch(() => undefined)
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
