/*
 * Brings the transactions of two bank reports into one row format. The two functions are
 * independent and keep no state; each turns seconds into milliseconds and the type names of its
 * report into readable ones.
 */
import { isSet } from '@/shell/guards/shape'
import type { BankActivityTransaction, StripeBankTransaction } from '@/shell/records/bankActivity'

/** A transaction, in the format of both reports. Amounts are in cents. */
export interface ActivityRow {
  id: string
  /** In milliseconds. */
  moment: number
  /**
   * Left out by wePayRow; stripeRow in turn leaves out isRefundEnabled.
   */
  party?: string
  type: string
  isRefunded: boolean
  isRefundEnabled?: boolean
  amount: number | null
  fee: number | null
  net: number | null
}

const wePayTypes: Record<string, string> = {
  merchant_payment: 'Payment',
  merchant_payment_refund: 'Refund',
  payout: 'Settlement',
}

export function wePayRow(transaction: BankActivityTransaction): ActivityRow {
  const { owner, type } = transaction
  const isRefunded = Boolean(owner?.custom_data?.refund_id)
  return {
    id: owner?.id ?? '',
    moment: transaction.create_time * 1000,
    type: wePayTypes[type] ?? '',
    isRefunded,
    isRefundEnabled: type === 'merchant_payment' && !isRefunded,
    amount: transaction.gross_amount,
    fee: transaction.fee_amount,
    net: transaction.net_amount,
  }
}

/**
 * A type not listed here, such as payout or transfer, becomes a Deposit.
 */
const stripeTypes: Record<string, string> = {
  payment: 'Payment',
  payment_refund: 'Refund',
  adjustment: 'Refund',
}

/**
 * Null has to be kept apart, because null - 200 would give -200 instead of no amount.
 */
const less = (amount: number | null, part: number) => (amount === null ? null : amount - part)

/**
 * Amount and fee are lowered by the same donation, so net needs no change: 900 - 300 and, with two
 * dollars given, 700 - 100 both make 600.
 */
export function stripeRow(transaction: StripeBankTransaction): ActivityRow {
  const { id, type, source_transaction: source } = transaction
  // A refund can have a source too, so the guest's name and the refunded mark are read for a
  // payment only.
  const payment = type === 'payment' ? source : undefined
  // The guest's donation to charity is part of the fees, so it is subtracted from the amount.
  const charity = Math.round(Number(source?.metadata?.wishvale_gives_amount ?? 0) * 100)
  return {
    id,
    moment: transaction.created * 1000,
    party: payment?.metadata?.message_from || 'Wishvale',
    type: stripeTypes[type] ?? 'Deposit',
    isRefunded: isSet(payment?.refunded),
    amount: less(transaction.amount, charity),
    fee: less(transaction.fee, charity),
    net: transaction.net,
  }
}
