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
