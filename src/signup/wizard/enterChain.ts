const control = 'input, select'

export const enterableFields = (step: HTMLElement) => [...step.querySelectorAll<HTMLElement>('.enterable')]

/** Takes Enter through the fields marked `enterable`, in the order of the page; the last one submits. */
export function handleEnter(event: KeyboardEvent, submit: () => void): void {
  if (event.isComposing) return
  event.preventDefault()
  const fields = enterableFields(event.currentTarget as HTMLElement)
  const current = fields.findIndex((field) => field.contains(event.target as Node))
  const next = current < 0 ? undefined : fields[current + 1]
  if (next) focusField(next)
  else submit()
}

export function focusField(field: HTMLElement): void {
  const inner = field.matches(control) ? field : field.querySelector<HTMLElement>(control)
  inner?.focus()
}
