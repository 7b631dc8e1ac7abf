import { onScopeDispose, watch } from 'vue'
import type { Form } from '@/shell/forms/useForm'
import { router } from '../../../shell/navigation/router'
import type { ItemValues } from './itemValues'

/**
 * The unsaved values of an editor that was left to choose a picture, with the saved ones. Only the editor of the same
 * item restores them.
 */
let tmpRegItem: { typed: ItemValues; saved: ItemValues } | undefined

/** The screens on which the unsaved values are kept: the editor, and those for choosing a picture. */
const safeHashes = (itemId?: number | string) =>
  itemId === undefined
    ? /^edit\/regitems\/add\/custom/
    : new RegExp(`^edit/regitems/edit.*/${itemId}(/select)?$`)

/** Keeps unsaved values while the couple chooses and crops a picture on other screens. Leaving these asks first. */
export function useHeldItem(form: Form<ItemValues>, saved: () => ItemValues, itemId?: number | string) {
  const held = tmpRegItem?.typed.itemid === form.formData.itemid ? tmpRegItem : undefined
  tmpRegItem = undefined
  let isGuarded = held !== undefined

  function release(): void {
    tmpRegItem = undefined
    isGuarded = false
  }

  function guard(hasChanges: boolean): void {
    if (hasChanges) router.setDirtyRegExp(safeHashes(itemId), '', release)
    else if (isGuarded) router.setDirtyRegExp(null)
    isGuarded = hasChanges
  }

  if (held) form.resume(held.saved, held.typed)
  watch(() => form.unsavedChanges, guard, { immediate: true, flush: 'sync' })
  onScopeDispose(() => {
    if (isGuarded) tmpRegItem = { typed: { ...form.formData }, saved: saved() }
  })

  return {
    /** Call this after the item was saved or deleted, so that leaving no longer asks. */
    letGo(): void {
      if (isGuarded) router.setDirtyRegExp(null)
      release()
    },
  }
}
