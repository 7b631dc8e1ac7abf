/** In the order in which they are displayed. */
const rules = [
  ['min8Chars', 'Minimum 8 characters', /^[^]{8,}$/],
  ['uppercase', 'Uppercase letters', /[A-Z]/],
  ['lowercase', 'Lowercase letters', /[a-z]/],
  ['symbol', 'Symbols', /[!-/:-@[-_{-}]/],
  ['number', 'Numbers', /[0-9]/],
] as const

/** `symbol` replaces the default rule for symbols. */
export const passwordRules = (password: string, symbol?: RegExp) =>
  rules.map(([key, text, rule]) => ({
    key,
    text,
    holds: ((key === 'symbol' && symbol) || rule).test(password),
  }))

export const isValidPassword = (password: string, symbol?: RegExp) =>
  passwordRules(password, symbol).every(({ holds }) => holds)
