/** An amount as the couple reads it: "$1,500.00", "-£25". Anything but a finite number gives no text. */
export function currency(amount: unknown, symbol = '$', decimals = 2): string {
  const value = typeof amount === 'string' && amount.trim() !== '' ? Number(amount) : amount
  if (typeof value !== 'number' || !Number.isFinite(value)) return ''
  const digits = Math.abs(value).toLocaleString('en-US', {
    minimumFractionDigits: decimals,
    maximumFractionDigits: decimals,
  })
  return `${value < 0 ? '-' : ''}${symbol}${digits}`
}
