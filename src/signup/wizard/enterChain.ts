const control = 'input, select'

export const enterableFields = (step: HTMLElement) => [...step.querySelectorAll<HTMLElement>('.enterable')]

/** Enter moves the focus to the next field with the class `enterable`; after the last one it submits. */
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
