const LEAST = 1

export function isAmount(text: string, allowEmpty = false): boolean {
  return text === '' ? allowEmpty : Number(text) >= LEAST
}
