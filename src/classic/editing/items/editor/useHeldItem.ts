import { onScopeDispose, watch } from 'vue'
import type { Form } from '@/shell/forms/useForm'
import { keepEdits } from '@/shell/forms/values'
import { router } from '../../../shell/navigation/router'
import type { ItemValues } from './itemValues'

/** What was typed over which values when an editor was left for a new picture; only its item's editor takes it back. */
let tmpRegItem: { typed: ItemValues; saved: ItemValues } | undefined

/** Hashes on which the typed values are safe: the editor's own, and those that lead to a new picture and back. */
const safeHashes = (itemId?: number | string) =>
  itemId === undefined
    ? /^edit\/regitems\/add\/custom/
    : new RegExp(`^edit/regitems/edit.*/${itemId}(/select)?$`)

/** Keeps what is typed over the screens on which the couple picks and cuts a new picture; leaving them asks. */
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

  if (held) Object.assign(form.formData, keepEdits(held.saved, held.typed, saved()))
  watch(() => form.unsavedChanges, guard, { immediate: true, flush: 'sync' })
  onScopeDispose(() => {
    if (isGuarded) tmpRegItem = { typed: { ...form.formData }, saved: saved() }
  })

  return {
    /** The item has been saved or deleted: nothing typed can be lost any more. */
    letGo(): void {
      if (isGuarded) router.setDirtyRegExp(null)
      release()
    },
  }
}
