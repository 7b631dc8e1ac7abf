import { nextTick } from 'vue'

/** Focuses the first invalid field and scrolls it into view. */
export async function focusFirstError(within: ParentNode): Promise<void> {
  await nextTick()
  const field = within.querySelector<HTMLElement>('[aria-invalid="true"]')
  field?.focus({ preventScroll: true })
  // Centred, because fixed bars cover the top and the bottom of the page.
  field?.scrollIntoView({ block: 'center' })
  if (field instanceof HTMLInputElement) field.select()
}
