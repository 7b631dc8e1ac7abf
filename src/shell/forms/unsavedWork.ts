import { onScopeDispose, watchEffect } from 'vue'
import { isConfirmed } from '@/platform/dialogs'
import { goTo } from '../pages'
import { pageSession } from '../session/session'

const QUESTION = 'This section has not been saved.\n\nProceed anyway?'

const unsaved = new Set<object>()
let asking: Promise<boolean> | undefined

/** Whether the screen may go: nothing typed would be lost, or the couple accepts that. */
export async function mayLeave(): Promise<boolean> {
  if (unsaved.size === 0) return true
  asking ??= isConfirmed(QUESTION).finally(() => (asking = undefined))
  return asking
}

function warn(leaving: BeforeUnloadEvent): void {
  leaving.preventDefault()
  leaving.returnValue = ''
}

/** A phone's web view unloads a page without asking, so a link to another page document is held back here. */
function holdLink(press: MouseEvent): void {
  const link = (press.target as Element).closest<HTMLAnchorElement>('a[href]:not([target], [download])')
  if (!pageSession.isApp || press.defaultPrevented || !link) return
  if (link.protocol !== location.protocol || link.pathname === location.pathname) return
  press.preventDefault()
  void mayLeave().then((isAgreed) => {
    if (!isAgreed) return
    window.removeEventListener('beforeunload', warn)
    goTo(link.href)
  })
}

function mark(work: object, isUnsaved: boolean): void {
  if (isUnsaved) {
    unsaved.add(work)
    window.addEventListener('beforeunload', warn)
    window.addEventListener('click', holdLink)
  } else if (unsaved.delete(work) && unsaved.size === 0) {
    window.removeEventListener('beforeunload', warn)
    window.removeEventListener('click', holdLink)
  }
}

/** While `isUnsaved` holds and its component lives, leaving the screen or the page asks first. */
export function useUnsavedWork(isUnsaved: () => boolean): void {
  const work = {}
  watchEffect(() => mark(work, isUnsaved()), { flush: 'sync' })
  onScopeDispose(() => mark(work, false))
}
