const withSeparators = (digits: string) => digits.replace(/\B(?=(\d{3})+$)/g, ',')

/** Formats an amount, such as "$1,500.00" or "-£25". Returns "" for anything but a finite number. */
export function currency(amount: unknown, symbol = '$', decimals = 2): string {
  const value = typeof amount === 'string' && amount.trim() !== '' ? Number(amount) : amount
  if (typeof value !== 'number' || !Number.isFinite(value)) return ''
  // Rounds half a cent up, even if the floating-point number is slightly smaller (1.005).
  const units = Math.round(Number((Math.abs(value) * 10 ** decimals).toPrecision(15)))
  // Not `toLocaleString`, because its first call is slow on phones.
  const digits = (units / 10 ** decimals).toFixed(decimals).replace(/^\d+/, withSeparators)
  return `${value < 0 ? '-' : ''}${symbol}${digits}`
}

/** Such as "British Pound (£)". */
export const currencyName = ({ code, symbol, name }: Record<'code' | 'symbol' | 'name', string>) =>
  `${name || code} (${symbol || code})`

/** Formats a fixed fee. The server may send one that is no plain number, which is shown as it is. */
export const flatFee = (fee: number | string, symbol?: string) =>
  currency(fee, symbol) || `${symbol ?? ''}${fee}`

/** Formats an amount without cents if it is whole: "$1,500", "$12.50". */
export const shortCurrency = (amount: number | string, symbol?: string) =>
  currency(amount, symbol, Number.isInteger(Number(amount)) ? 0 : 2)

/**
 * Parses a typed amount; `undefined` if it is invalid. "1,000" is a thousand, but "12,50" is twelve and a half:
 * without its decimal mark it would be a hundred times as much.
 */
export function typedAmount(text: string): number | undefined {
  const isGrouped = /^\d{1,3}(,\d{3})+(\.\d{0,2})?$/.test(text)
  const plain = isGrouped ? text.replaceAll(',', '') : text.replace(',', '.')
  return /^(\d+(\.\d{0,2})?|\.\d{1,2})$/.test(plain) ? Number(plain) : undefined
}

/** For fields without cents: "10.00" is ten, and "12.50" is invalid. */
export function wholeAmount(text: string): number | undefined {
  const amount = typedAmount(text)
  return Number.isInteger(amount) ? amount : undefined
}
