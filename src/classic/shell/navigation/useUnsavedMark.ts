import { onScopeDispose } from 'vue'
import { getString } from '../texts'
import { router } from './router'

/**
 * Marks a screen as unsaved, so that leaving it asks. All screens share one mark, so a screen only removes its own.
 */
export function useUnsavedMark(): (isDirty: boolean) => void {
  let markedHash: string | undefined

  function mark(isDirty: boolean): void {
    if (isDirty || markedHash === router.hash) router.setDirty(isDirty, getString('spa_save_section_dialog'))
    markedHash = isDirty ? router.hash : undefined
  }

  onScopeDispose(() => mark(false))
  return mark
}
