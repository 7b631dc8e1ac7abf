/** Further ahead than this, a two-digit year means the last century. */
const YEARS_AHEAD = 20

/** A date field takes a typed "27" for the year 27. This makes it 2027, as if that had been typed. */
export function completeYear({ target: field }: Event): void {
  if (!(field instanceof HTMLInputElement) || field.type !== 'date' || !field.value.startsWith('00')) return
  const year = 2000 + Number(field.value.slice(0, 4))
  const meant = year > new Date().getFullYear() + YEARS_AHEAD ? year - 100 : year
  field.value = meant + field.value.slice(4)
  for (const name of ['input', 'change']) field.dispatchEvent(new Event(name, { bubbles: true }))
}
