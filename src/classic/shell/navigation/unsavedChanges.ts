import { until } from '@vueuse/core'
import { isChangeRunning } from '@/shell/changes/running'
import { markUnsaved, SAVE_TIMEOUT } from '@/shell/forms/unsavedWork'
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
    if (!isPageDirty && !area) return markUnsaved(guardPage, undefined)
    markUnsaved(guardPage, { question: questionAbout(message), isSaving: isChangeRunning })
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
    /** The router then changes the hash at once, and waits: there is usually nothing left to ask about. */
    isBeingSaved: (hash: string) => question(hash) !== undefined && isChangeRunning(),
    async whenSaved(): Promise<void> {
      await until(isChangeRunning).toBe(false, { timeout: SAVE_TIMEOUT })
      // The saved form first finds out that it need not close itself.
      await new Promise((resolve) => setTimeout(resolve))
    },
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
