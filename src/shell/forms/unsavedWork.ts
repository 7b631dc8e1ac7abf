import { until } from '@vueuse/core'
import { onScopeDispose, watchEffect } from 'vue'
import { isConfirmed } from '@/platform/dialogs'
import { goTo } from '../pages'
import { pageSession } from '../session/session'

interface UnsavedOptions {
  question?: string
  /** A draft that is kept while the couple visits other screens: only another HTML page loses it. */
  waitsInPage?: boolean
  /** Whether the changes are being saved. */
  isSaving?: () => boolean
}

const QUESTION = 'This section has not been saved.\n\nProceed anyway?'

/** In milliseconds: enough for the requests of a save on a slow connection, but nobody should wait longer to leave. */
export const SAVE_TIMEOUT = 10_000

const unsaved = new Map<object, UnsavedOptions>()
let asking: Promise<boolean> | undefined

/** Asks whether unsaved changes may be discarded. Calls while the question is open share its result. */
export function mayDiscard(question = QUESTION): Promise<boolean> {
  asking ??= isConfirmed(question).finally(() => (asking = undefined))
  return asking
}

async function mayLose(isLost: (work: UnsavedOptions) => boolean): Promise<boolean> {
  const find = () => [...unsaved.values()].find(isLost)
  const isSaving = find()?.isSaving
  // After the save there is usually nothing left to ask about.
  if (isSaving?.()) await until(isSaving).toBe(false, { timeout: SAVE_TIMEOUT })
  const lost = find()
  return !lost || mayDiscard(lost.question)
}

/** Whether the screen may close: there are no unsaved changes, or the couple discards them. */
export const mayLeave = () => mayLose(({ waitsInPage }) => !waitsInPage)

/** Whether something on the current screen is unsaved. */
export const isEditing = () => [...unsaved.values()].some(({ waitsInPage }) => !waitsInPage)

/** Includes drafts of other screens. */
export const hasUnsavedWork = () => unsaved.size > 0

function warn(leaving: BeforeUnloadEvent): void {
  leaving.preventDefault()
  leaving.returnValue = ''
}

/** Opens another HTML page without a question. */
export function leaveAnyway(go: () => unknown): void {
  window.removeEventListener('beforeunload', warn)
  go()
}

/** Opens another HTML page, unless the couple stays because of unsaved changes. */
export async function leavePage(go: () => unknown): Promise<void> {
  if (!hasUnsavedWork() || (await mayLose(() => true))) leaveAnyway(go)
}

/** A phone's web view ignores `beforeunload`, so links to another HTML page are intercepted. */
function holdLink(press: MouseEvent): void {
  const link = (press.target as Element).closest<HTMLAnchorElement>('a[href]:not([target], [download])')
  if (!pageSession.isApp || press.defaultPrevented || !link) return
  if (link.protocol !== location.protocol || link.pathname === location.pathname) return
  press.preventDefault()
  void leavePage(() => goTo(link.href))
}

/** Registers unsaved changes under `work`, or removes them with `undefined`. */
export function markUnsaved(work: object, options: UnsavedOptions | undefined): void {
  if (options) {
    unsaved.set(work, options)
    window.addEventListener('beforeunload', warn)
    window.addEventListener('click', holdLink)
  } else if (unsaved.delete(work) && unsaved.size === 0) {
    window.removeEventListener('beforeunload', warn)
    window.removeEventListener('click', holdLink)
  }
}

/** Asks before the screen or the page is left, as long as `isUnsaved` is true and the component is mounted. */
export function useUnsavedWork(isUnsaved: () => boolean, options: UnsavedOptions = {}): void {
  const work = {}
  watchEffect(() => markUnsaved(work, isUnsaved() ? options : undefined), { flush: 'sync' })
  onScopeDispose(() => markUnsaved(work, undefined))
}
