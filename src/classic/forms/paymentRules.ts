/** Whether the set-up asks how online gifts are paid out. Elsewhere the couple has no choice. */
export const needsPaymentStep = (currency: string, country: string) => currency === 'USD' && country === 'US'

/** Whether the couple has low-fee online payments by default. */
export const isLowFeeEligible = (currency: string, country: string) =>
  (currency === 'USD' && country === 'US') || (currency === 'CAD' && country === 'CA')
