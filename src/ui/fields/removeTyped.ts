/** Removes unwanted characters. The cursor stays: what is typed next would make another amount or name at the end. */
export function removeTyped(field: HTMLInputElement, unwanted: RegExp): void {
  const { value, selectionStart } = field
  const wanted = (text: string) => text.replace(unwanted, '')
  if (wanted(value) === value) return
  const cursor = wanted(value.slice(0, selectionStart ?? value.length)).length
  field.value = wanted(value)
  field.setSelectionRange(cursor, cursor)
}
