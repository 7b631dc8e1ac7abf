import { reactive, shallowRef, watch } from 'vue'
import { keepEdits } from './keepEdits'
import { copyOf, isPlain, isSame, setValueAt, trimmed, valueAt, type FieldPath } from './values'

interface DataOptions<Values> {
  saved: () => Values
  together?: readonly (readonly FieldPath<Values>[])[]
}

/** The paths of the single fields below a path. */
function fieldsIn(values: object, path: string): string[] {
  const value = valueAt(values, path)
  return isPlain(value) ? Object.keys(value).flatMap((key) => fieldsIn(values, `${path}.${key}`)) : [path]
}

/** The typed and the saved values. Saved values that arrive later update only the fields that were not edited. */
export function useFormData<Values extends object>(
  { saved, together = [] }: DataOptions<Values>,
  onEdit: () => void,
) {
  let arrived = copyOf(saved())
  const savedData = shallowRef(arrived)
  const formData = reactive(copyOf(arrived)) as Values
  let isFilling = false

  /** Like `keepEdits`, but fields that belong together never mix edited values with newer ones of other fields. */
  function merge(origin: Values, edited: Values, newer: Values): Values {
    const merged = keepEdits(origin, edited, newer)
    const isChangedIn = (values: Values, path: string) =>
      !isSame(trimmed(valueAt(origin, path)), trimmed(valueAt(values, path)))
    for (const fields of together) {
      const paths = fields.flatMap((path) => fieldsIn(edited, path))
      const isEdited = paths.some((path) => isChangedIn(edited, path))
      const isMixed = paths.some((path) => !isChangedIn(edited, path) && isChangedIn(newer, path))
      if (isEdited && isMixed)
        for (const path of fields) setValueAt(merged, path, copyOf(valueAt(edited, path)))
    }
    return merged
  }

  function fill(values: Values): void {
    isFilling = true
    for (const key of Object.keys(formData)) if (!(key in values)) Reflect.deleteProperty(formData, key)
    Object.assign(formData, values)
    isFilling = false
  }

  function takeSaved(origin: Values, values: Values): void {
    savedData.value = values
    fill(merge(origin, formData, values))
  }

  /** Updates the form if the saved values have changed. */
  function follow(values = copyOf(saved())): void {
    if (isSame(values, arrived)) return
    const known = merge(arrived, values, savedData.value)
    arrived = values
    takeSaved(savedData.value, known)
  }

  /** Remembers what is edited now. What is typed later belongs to the next save. */
  function editsToSend() {
    const origin = savedData.value
    const typed = copyOf(formData)

    /** The values to send: the edits, and the newest saved values everywhere else. Call `settle` once they are saved. */
    function onTopOfSaved() {
      follow()
      const sent = merge(origin, typed, savedData.value)
      const before = arrived
      function settle(): void {
        arrived = copyOf(saved())
        // The sent values count as saved, unless the server's own version has arrived meanwhile.
        takeSaved(sent, merge(before, arrived, sent))
      }
      return { values: copyOf(sent), settle }
    }
    return { onTopOfSaved }
  }

  function reset(): void {
    arrived = savedData.value = copyOf(saved())
    fill(copyOf(arrived))
  }

  watch(() => copyOf(saved()), follow)
  watch(formData, () => isFilling || onEdit(), { flush: 'sync' })

  return { formData, savedData, editsToSend, reset }
}
