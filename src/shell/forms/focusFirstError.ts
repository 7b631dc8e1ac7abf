import { nextTick } from 'vue'

/** Brings the first field that is marked as wrong into view and under the keyboard. */
export async function focusFirstError(within: ParentNode): Promise<void> {
  await nextTick()
  const field = within.querySelector<HTMLElement>('[aria-invalid="true"]')
  field?.focus({ preventScroll: true })
  // Bars lie over the upper and the lower edge of the page.
  field?.scrollIntoView({ block: 'center' })
  if (field instanceof HTMLInputElement) field.select()
}
