import { reactive, shallowRef, watch } from 'vue'
import { copyOf, isSame, keepEdits } from './values'

/** The typed and the saved values. Saved values that arrive later update only the fields that were not edited. */
export function useFormData<Values extends object>(saved: () => Values, onEdit: () => void) {
  let arrived = copyOf(saved())
  const savedData = shallowRef(arrived)
  const formData = reactive(copyOf(arrived)) as Values
  let isFilling = false

  function fill(values: Values): void {
    isFilling = true
    for (const key of Object.keys(formData)) if (!(key in values)) Reflect.deleteProperty(formData, key)
    Object.assign(formData, values)
    isFilling = false
  }

  function takeSaved(origin: Values, values: Values): void {
    savedData.value = values
    fill(keepEdits(origin, formData, values))
  }

  /** Copies the values to send. Call `settle` once they are saved. */
  function beginSave() {
    const sent = copyOf(formData)
    const before = arrived
    function settle(): void {
      arrived = copyOf(saved())
      // The sent values count as saved, unless the server's own version has arrived meanwhile.
      takeSaved(sent, keepEdits(before, arrived, sent))
    }
    return { sent: copyOf(sent), settle }
  }

  function reset(): void {
    arrived = savedData.value = copyOf(saved())
    fill(copyOf(arrived))
  }

  watch(
    () => copyOf(saved()),
    (values) => {
      if (isSame(values, arrived)) return
      const known = keepEdits(arrived, values, savedData.value)
      arrived = values
      takeSaved(savedData.value, known)
    },
  )
  watch(formData, () => isFilling || onEdit(), { flush: 'sync' })

  return { formData, savedData, beginSave, reset }
}
