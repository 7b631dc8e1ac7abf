import { watch } from 'vue'
import { RefusedError } from '@/shell/failures'
import type { Form } from '@/shell/forms/useForm'
import { format, getString } from '../../../shell/texts'
import type { ItemValues } from './itemValues'

/**
 * Guests can give the item while its editor is open. A remaining number that was typed before would then offer given
 * items again, so the couple has to check it.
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
