import { markUnsaved } from '@/shell/forms/unsavedWork'
import { confirm } from '../tools/confirm'
import { getString } from '../texts'

interface DirtyArea {
  /** The hashes, without "#", that can be opened without asking. */
  pattern: RegExp
  message: string
  clear?: () => void
}

/** Knows whether there are unsaved changes, and asks before they are lost. */
export function createUnsavedChanges() {
  let isPageDirty = false
  let pageDirtyMessage = ''
  let area: DirtyArea | undefined

  const blocks = (hash: string) => area !== undefined && hash.search(area.pattern) < 0

  const questionAbout = (message = '') =>
    `${message || getString('you_will_lose_unsaved_data')}\n\n${getString('proceed_anyway')}`

  /** Opening another HTML page loses all unsaved changes. */
  function guardPage(): void {
    const message = isPageDirty ? pageDirtyMessage : area?.message
    markUnsaved(guardPage, isPageDirty || area ? { question: questionAbout(message) } : undefined)
  }

  function question(hash: string): string | undefined {
    if (!isPageDirty && !blocks(hash)) return undefined
    return questionAbout(blocks(hash) ? area?.message : pageDirtyMessage)
  }

  function leave(hash: string): void {
    const left = blocks(hash) ? area : undefined
    isPageDirty = false
    if (left) area = undefined
    guardPage()
    left?.clear?.()
  }

  return {
    markPage(isDirty: boolean, message = ''): void {
      isPageDirty = isDirty
      pageDirtyMessage = message
      guardPage()
    },
    markArea(marked: DirtyArea | undefined): void {
      area = marked
      guardPage()
    },
    /** Uses a blocking dialog, because the hash has changed already. */
    mayLeaveNow(hash: string): boolean {
      const asked = question(hash)
      if (asked === undefined) return true
      const isAgreed = window.confirm(asked)
      if (isAgreed) leave(hash)
      return isAgreed
    },
    async mayLeave(hash: string): Promise<boolean> {
      const asked = question(hash)
      if (asked === undefined) return true
      const isAgreed = await confirm(asked)
      if (isAgreed) leave(hash)
      return isAgreed
    },
  }
}
