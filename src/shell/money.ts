const withSeparators = (digits: string) => digits.replace(/\B(?=(\d{3})+$)/g, ',')

/** An amount as the couple reads it: "$1,500.00", "-£25". Anything but a finite number gives no text. */
export function currency(amount: unknown, symbol = '$', decimals = 2): string {
  const value = typeof amount === 'string' && amount.trim() !== '' ? Number(amount) : amount
  if (typeof value !== 'number' || !Number.isFinite(value)) return ''
  // Half a cent goes up, also where the binary number falls just short of it (1.005).
  const units = Math.round(Number((Math.abs(value) * 10 ** decimals).toPrecision(15)))
  // Not `toLocaleString`: its first call on a page holds a slow phone up.
  const digits = (units / 10 ** decimals).toFixed(decimals).replace(/^\d+/, withSeparators)
  return `${value < 0 ? '-' : ''}${symbol}${digits}`
}

/**
 * A typed amount; none for what is no amount. "1,000" is a thousand and "12,50" twelve and a half: dropping a decimal
 * mark would make it a hundred times as much.
 */
export function typedAmount(text: string): number | undefined {
  const isGrouped = /^\d{1,3}(,\d{3})+(\.\d{0,2})?$/.test(text)
  const plain = isGrouped ? text.replaceAll(',', '') : text.replace(',', '.')
  return /^(\d+(\.\d{0,2})?|\.\d{1,2})$/.test(plain) ? Number(plain) : undefined
}

/** For fields without cents: "10.00" is ten, and "12.50" no amount. */
export function wholeAmount(text: string): number | undefined {
  const amount = typedAmount(text)
  return Number.isInteger(amount) ? amount : undefined
}
