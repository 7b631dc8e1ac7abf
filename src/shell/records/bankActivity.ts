import {
  ifUsable,
  isAnything,
  isNumber,
  isNumberOrNull,
  isNumeric,
  isText,
  isTextOrNull,
  listOf,
  lookupOf,
  nullable,
  optional,
  orElse,
  shape,
  shownListOf,
  type Checked,
} from '../guards/shape'

// Amounts are in cents, `create_time` and `created` in seconds, every other time in milliseconds.

const isBankTransaction = shape({
  create_time: isNumber,
  /** "merchant_payment", "merchant_payment_refund", "payout" or another. */
  type: isText,
  owner: ifUsable(
    shape({ id: isText, custom_data: optional(ifUsable(shape({ refund_id: optional(isText) }))) }),
  ),
  gross_amount: isNumberOrNull,
  fee_amount: isNumberOrNull,
  net_amount: isNumberOrNull,
})
export type BankActivityTransaction = Checked<typeof isBankTransaction>

/** A time window of the older payment provider's activity. */
const isBankActivityPage = shape({
  transactions: orElse(listOf(isBankTransaction), []),
  start_date: isNumber,
  end_date: isNumber,
})
export type BankActivityPage = Checked<typeof isBankActivityPage>

const isWePayAccount = shape({
  id: isNumber,
  account_id: isText,
  deleted_at: optional(isTextOrNull),
  created_at_timestamp: orElse(isNumber, 0),
})
export type WePayClearAccount = Checked<typeof isWePayAccount>

export const isBankReport = shape({
  bank_activity: isBankActivityPage,
  accounts: shownListOf(isWePayAccount),
})

const isStripeTransaction = shape({
  id: isText,
  created: isNumber,
  /** "payment", "payment_refund", "adjustment", "payout" or another. */
  type: isText,
  amount: isNumberOrNull,
  fee: isNumberOrNull,
  net: isNumberOrNull,
  source_transaction: optional(
    ifUsable(
      shape({
        refunded: isAnything,
        metadata: optional(
          ifUsable(
            shape({
              /** The giver's name. */
              message_from: optional(isText),
              internal_reference: optional(isText),
              /** In currency units, not cents. */
              wishvale_gives_amount: optional(ifUsable(isNumeric)),
            }),
          ),
        ),
      }),
    ),
  ),
})
export type StripeBankTransaction = Checked<typeof isStripeTransaction>

const isStripePage = shape({
  transactions: orElse(listOf(isStripeTransaction), []),
  next: optional(isTextOrNull),
  previous: optional(isTextOrNull),
  /** Whether there are more pages in the requested direction. */
  has_more: isAnything,
  /** By internal reference. */
  order_statuses: nullable(lookupOf(isTextOrNull)),
})
export type StripeBankPage = Checked<typeof isStripePage>

export const isStripeReport = shape({ bank_activity: isStripePage })
