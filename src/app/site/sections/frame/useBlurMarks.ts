import { reactive, watch, type Ref } from 'vue'
import type { Form, FormErrors } from '@/shell/forms/useForm'
import type { FieldPath } from '@/shell/forms/values'

/**
 * Marks an invalid field when it is left, until it is changed or `open` changes. `check` is the form's
 * `checkOnSubmit`. Use the returned `field` instead of the form's own.
 */
export function useBlurMarks<Values extends object>(
  form: Form<Values>,
  check: (formData: Values) => FormErrors<Values>,
  open: Ref<unknown>,
) {
  const left = reactive(new Set<string>())
  const forgetMarks = () => left.clear()
  watch(open, forgetMarks)

  function field<Path extends FieldPath<Values>>(path: Path) {
    const tie = form.field(path)
    return {
      ...tie,
      error: tie.error ?? (left.has(path) && check(form.formData)[path]),
      onInput: () => left.delete(path),
      onBlur() {
        // Not while a button is being pressed, because the error message would move it.
        if (!document.querySelector('button:active')) left.add(path)
      },
    }
  }

  return { field, forgetMarks }
}
