/** Amounts are in cents, `create_time` and `created` in seconds, every other time in milliseconds. */
export interface BankActivityTransaction {
  create_time: number
  /** "merchant_payment", "merchant_payment_refund", "payout" or another. */
  type: string
  owner: { id: string; custom_data?: { refund_id?: string } | null }
  gross_amount: number
  fee_amount: number
  net_amount: number
}

/** A time window of the older payment provider's activity. */
export interface BankActivityPage {
  transactions: BankActivityTransaction[]
  start_date: number
  end_date: number
}

export interface WePayClearAccount {
  id: number
  account_id: string
  deleted_at?: string | null
  created_at_timestamp: number
}

export interface StripeBankTransaction {
  id: string
  created: number
  /** "payment", "payment_refund", "adjustment", "payout" or another. */
  type: string
  amount: number
  fee: number
  net: number
  source_transaction?: {
    refunded?: boolean
    metadata?: {
      /** The giver's name. */
      message_from?: string
      internal_reference?: string
      /** In currency units, not cents. */
      wishvale_gives_amount?: number | string
    }
  } | null
}

export interface StripeBankPage {
  transactions: StripeBankTransaction[]
  next?: string | null
  previous?: string | null
  /** Whether there are more pages in the requested direction. */
  has_more?: unknown
  /** By internal reference. */
  order_statuses: Record<string, string | null> | null
}
