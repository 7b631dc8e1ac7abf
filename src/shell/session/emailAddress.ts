export function isValidEmailAddress(text: string): boolean {
  return /^[a-z\d+._'-]+@([a-z\d-]+\.)+[a-z]{2,}$/i.test(text)
}
