/** A two-digit year further in the future than this belongs to the last century. */
const YEARS_AHEAD = 20

/** Browsers read a typed "27" as the year 27. This changes it to 2027. */
export function completeYear({ target: field }: Event): void {
  if (!(field instanceof HTMLInputElement) || field.type !== 'date' || !field.value.startsWith('00')) return
  const year = 2000 + Number(field.value.slice(0, 4))
  const meant = year > new Date().getFullYear() + YEARS_AHEAD ? year - 100 : year
  field.value = meant + field.value.slice(4)
  for (const name of ['input', 'change']) field.dispatchEvent(new Event(name, { bubbles: true }))
}
