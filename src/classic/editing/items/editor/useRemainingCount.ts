import { watch } from 'vue'
import { RefusedError } from '@/shell/failures'
import type { Form } from '@/shell/forms/useForm'
import { format, getString } from '../../../shell/texts'
import type { ItemValues } from './itemValues'

/**
 * Guests give while the editor is open. A number of remaining items that was typed before that would put on sale again
 * what has just been given, so the couple has to look at it once more.
 */
export function useRemainingCount(form: Form<ItemValues>, saved: () => ItemValues) {
  let seen = ''
  const look = () => (seen = saved().txt_item_need)

  watch(() => form.formData.txt_item_need, look, { immediate: true, flush: 'sync' })

  return {
    check({ txt_item_need }: ItemValues): void {
      const before = seen
      const now = look()
      if (before === now || txt_item_need === now) return
      throw new RefusedError({ message: format(getString('lbl_remaining_changed'), now) })
    },
  }
}
