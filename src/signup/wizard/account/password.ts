/** In the order in which the couple reads them. */
const rules = [
  ['min8Chars', 'Minimum 8 characters', /^[^]{8,}$/],
  ['uppercase', 'Uppercase letters', /[A-Z]/],
  ['lowercase', 'Lowercase letters', /[a-z]/],
  ['symbol', 'Symbols', /[!-/:-@[-_{-}]/],
  ['number', 'Numbers', /[0-9]/],
] as const

export const passwordRules = (password: string) =>
  rules.map(([key, text, rule]) => ({ key, text, holds: rule.test(password) }))

export const isValidPassword = (password: string) => rules.every(([, , rule]) => rule.test(password))
