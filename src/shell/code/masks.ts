// Masked e-mail addresses and phone numbers, for saying where a one-time code was sent.

type Text = string | null | undefined

const UNKNOWN_EMAIL = '****@****.**'

const stars = (count: number) => '*'.repeat(Math.max(0, count))
const keepingLast = (text: string, count: number) =>
  stars(text.length - count) + text.slice(text.length - count)

/** "a****a@example.com" */
export function maskedEmail(address: Text): string {
  if (!address) return UNKNOWN_EMAIL
  const [name = '', ...domain] = address.split('@')
  return [name.slice(0, 1) + keepingLast(name.slice(1), 1), ...domain].join('@')
}

/** "(***) ****** 0142", in the dialog before a sensitive action. */
export const confirmationPhone = (number: Text) =>
  number ? `(***) ${stars(number.length - 4)} ${number.slice(-4)}` : '(***) *** ****'

/** "(***) *** 0142 ", at log-in. */
export function challengePhone(number: Text): string {
  if (!number) return '+ (***) *** ****'
  const rest = number.slice(3)
  const shown = Math.min(4, Math.ceil(rest.length / 2))
  const end = rest.length < 2 ? rest : `${stars(rest.length - shown)} ${rest.slice(-shown)}`
  return `(${stars(Math.min(3, number.length))}) ${end} `
}

/** For the verification of a new method. Short names are masked completely. */
export function pendingEmail(address: Text, isMasked: boolean): string {
  if (address && !isMasked) return address
  const [name = '', ...domain] = address?.split('@') ?? []
  if (domain.length !== 1) return UNKNOWN_EMAIL
  return name.length > 2 ? maskedEmail(address) : `${stars(name.length)}@${domain[0]}`
}

/** "(831) 555 0142 " or "(***) *** 0142 ", for the verification of a new method. */
export function pendingPhone(number: Text, isMasked: boolean): string {
  if (!number) return '(***) ********'
  const text = isMasked ? keepingLast(number, Math.min(4, Math.floor(number.length / 2))) : number
  const rest = text.slice(3)
  const middle = Math.floor(rest.length / 2)
  return `(${text.slice(0, 3)}) ${middle > 0 ? `${rest.slice(0, middle)} ${rest.slice(middle)}` : rest} `
}
