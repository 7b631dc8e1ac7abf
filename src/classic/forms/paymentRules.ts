/** The set-up asks how online gifts are paid out: only there the couple has a choice. */
export const needsPaymentStep = (currency: string, country: string) => currency === 'USD' && country === 'US'

/** The couple takes part in the low-fee online payments from the start. */
export const isLowFeeEligible = (currency: string, country: string) =>
  (currency === 'USD' && country === 'US') || (currency === 'CAD' && country === 'CA')
