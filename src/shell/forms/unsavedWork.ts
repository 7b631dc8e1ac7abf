import { onScopeDispose, watchEffect } from 'vue'
import { isConfirmed } from '@/platform/dialogs'
import { goTo } from '../pages'
import { pageSession } from '../session/session'

interface UnsavedOptions {
  question?: string
  /** It waits in the page while the couple visits other screens: only another page document loses it. */
  waitsInPage?: boolean
}

const QUESTION = 'This section has not been saved.\n\nProceed anyway?'

const unsaved = new Map<object, UnsavedOptions>()
let asking: Promise<boolean> | undefined

/** The question on every way out of what is not saved; asked once, however many ways are tried. */
export function mayDiscard(question = QUESTION): Promise<boolean> {
  asking ??= isConfirmed(question).finally(() => (asking = undefined))
  return asking
}

/** Whether the screen may go: nothing typed would be lost, or the couple accepts that. */
export async function mayLeave(): Promise<boolean> {
  const lost = [...unsaved.values()].find(({ waitsInPage }) => !waitsInPage)
  return !lost || mayDiscard(lost.question)
}

function warn(leaving: BeforeUnloadEvent): void {
  leaving.preventDefault()
  leaving.returnValue = ''
}

/** Goes to another page document, for good, unless the couple would lose something and rather stays. */
export async function leavePage(go: () => unknown): Promise<void> {
  const [lost] = unsaved.values()
  if (lost && !(await mayDiscard(lost.question))) return
  window.removeEventListener('beforeunload', warn)
  go()
}

/** A phone's web view unloads a page without asking, so a link to another page document is held back here. */
function holdLink(press: MouseEvent): void {
  const link = (press.target as Element).closest<HTMLAnchorElement>('a[href]:not([target], [download])')
  if (!pageSession.isApp || press.defaultPrevented || !link) return
  if (link.protocol !== location.protocol || link.pathname === location.pathname) return
  press.preventDefault()
  void leavePage(() => goTo(link.href))
}

/** Notes under `work` that something is unsaved, or with `undefined` that nothing is. */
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

/** While `isUnsaved` holds and its component lives, leaving the screen or the page asks first. */
export function useUnsavedWork(isUnsaved: () => boolean, options: UnsavedOptions = {}): void {
  const work = {}
  watchEffect(() => markUnsaved(work, isUnsaved() ? options : undefined), { flush: 'sync' })
  onScopeDispose(() => markUnsaved(work, undefined))
}
