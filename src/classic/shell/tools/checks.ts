export function isValidPassword(text: string): boolean {
  return text.length >= 8 && [/[a-z]/, /[A-Z]/, /\d/, /[^a-zA-Z\d]/].every((needed) => needed.test(text))
}

export function isPhoneNumberValid(text: string): boolean {
  return /^\+?[\d() -]{5,}$/.test(text.trim()) && text.replace(/\D/g, '').length >= 5
}

/** Keeps only the digits before the decimal point, because 12.50 must not become 1250. */
export const removeNonNumeric = (text: string) =>
  text
    .replace(/,(\d{0,2})\D*$/, '.$1')
    .replace(/\..*$/, '')
    .replace(/\D/g, '')

const publicAddress =
  '(?!10\\.|127\\.|169\\.254\\.|192\\.168\\.|172\\.(?:1[6-9]|2\\d|3[01])\\.)' +
  '(?:[1-9]\\d?|1\\d\\d|2[01]\\d|22[0-3])(?:\\.(?:1?\\d{1,2}|2[0-4]\\d|25[0-5])){2}' +
  '\\.(?:[1-9]\\d?|1\\d\\d|2[0-4]\\d|25[0-4])'
const hostName = '(?:[\\p{L}\\d]+(?:-+[\\p{L}\\d]+)*\\.)+\\p{L}{2,}\\.?'

/** Matches a URL of a public web site, with or without "https://". */
export const urlRegexp = new RegExp(
  `^(?:https?://)?(?:[^\\s:@/]+(?::[^\\s@/]*)?@)?(?:${publicAddress}|${hostName})(?::\\d{2,5})?(?:[/?#]\\S*)?$`,
  'iu',
)
