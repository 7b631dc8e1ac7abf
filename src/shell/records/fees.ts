import { either, ifUsable, isNumber, isText, optional } from '../guards/shape'

const percent = optional(ifUsable(isNumber))
/** Shown as the server sends it, if it is no number. */
const flat = optional(ifUsable(either(isNumber, isText)))

/** The fees for each gift in a currency. Unknown ones are not shown. */
export const feeFields = {
  /** For bank deposits. */
  stripe_percent_fee: percent,
  stripe_flat_fee: flat,
  /** For the older PayPal payout. */
  pppercentfee: percent,
  ppflatfee: flat,
  ppcp_percent_fee: percent,
  ppcp_flat_fee: flat,
}
