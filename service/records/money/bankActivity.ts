/*
 * Derives the bank reports of both payment providers from the gifts, without storing any
 * transactions. Each paid gift becomes two movements: the payment, and three days later its
 * payout, refund or dispute. `movementsUntil` sorts them and leaves out those still to come, then
 * each provider's part translates them into its own format. The older provider is read by time
 * window, the newer one by pages with cursors.
 */
import type {
  BankActivityPage,
  BankActivityTransaction,
  StripeBankPage,
  StripeBankTransaction,
  WePayClearAccount,
} from '@/shell/records/bankActivity'
import { BANK_DEPOSIT, WEPAY, type Gift } from './gifts'
import { depositFee } from './money'

const DAY = 86_400_000
const PAGE_SIZE = 10
/** The time until a payment is paid out or refunded. */
const HOLD = 3 * DAY
/** When older couples got a new account with the older payment provider. */
const ACCOUNT_CHANGE = '2019-01-01'

/** The report is derived from the gifts. Amounts are in cents. */
interface Movement {
  kind: 'payment' | 'deposit' | 'refund' | 'dispute'
  gift: Gift
  /** In seconds. */
  time: number
  /**
   * Positive for a payment, negative for money that leaves the account.
   */
  amount: number
  fee: number
  /** The guest's donation to charity, which is part of the amount and of the fee. */
  charity: number
}

/**
 * A gift without an order, such as cash, counts as not paid here, and so does one with any other
 * status.
 */
const wasPaid = (gift: Gift) => ['PROCESSED', 'REFUNDED', 'DISPUTED'].includes(gift.order?.status ?? '')
const paidBy = (code: number, gifts: Gift[]) => gifts.filter((gift) => gift.payment === code && wasPaid(gift))
const isRefunded = (gift: Gift) => gift.order?.status === 'REFUNDED'
const reference = (gift: Gift) => `WV-${gift.id}`
/**
 * The two letters keep the movements of one gift apart: PA8105 is its payment, DE8105 its payout.
 * Cursors rely on these ids being the same on every request.
 */
const serial = ({ kind, gift }: Movement) => `${kind.slice(0, 2).toUpperCase()}${gift.id}`

function movementsOf(gift: Gift): Movement[] {
  const status = gift.order?.status
  const onward = isRefunded(gift) ? 'refund' : status === 'DISPUTED' ? 'dispute' : 'deposit'
  // The donation is added to the amount and to the fee, so it does not go to the couple.
  const charity = gift.payment === BANK_DEPOSIT && onward === 'deposit' && gift.id % 4 === 1 ? 200 : 0
  // Rounding is needed because 19.99 * 100 is slightly less than 1999 in floating point.
  const amount = Math.round(gift.itemprice * gift.number * 100) + charity
  const fee = depositFee(amount, gift.currency) + charity
  const given = Date.parse(gift.purchased)
  // The second movement cancels the net amount of the first. If 10000 was paid with a fee of 300,
  // the net is 9700. A payout is then -9700 without a fee, and a refund is -10000 with a fee of
  // -300, which is also -9700 net.
  const out = onward === 'deposit' ? { amount: fee - amount, fee: 0 } : { amount: -amount, fee: -fee }
  return [
    { kind: 'payment', gift, time: Math.floor(given / 1000), amount, fee, charity },
    { kind: onward, gift, time: Math.floor((given + HOLD) / 1000), ...out, charity: 0 },
  ]
}

/** The transactions until a time, newest first. */
const movementsUntil = (moment: number, gifts: Gift[]) =>
  gifts
    .flatMap(movementsOf)
    .filter(({ time }) => time * 1000 <= moment)
    .sort((one, other) => other.time - one.time)

/** The couple's accounts with the older payment provider, the open one first, with their gifts. */
function wePayBooks(gifts: Gift[]): { account: WePayClearAccount; taken: Gift[] }[] {
  const all = paidBy(WEPAY, gifts)
  // Comparing as text works because the timestamps start with the ISO date. A gift from the day of
  // the change itself counts as later.
  const early = all.filter(({ purchased }) => purchased < ACCOUNT_CHANGE)
  const later = all.filter(({ purchased }) => purchased >= ACCOUNT_CHANGE)
  // For an empty list this is `Infinity`, but an account without gifts is filtered out below.
  const first = (taken: Gift[]) => Math.min(...taken.map(({ purchased }) => Date.parse(purchased)))
  const open = { id: 71, account_id: '1204567890', deleted_at: null }
  const closed = { id: 70, account_id: '1201114321', deleted_at: `${ACCOUNT_CHANGE} 00:00:00` }
  return [
    { account: { ...open, created_at_timestamp: first(later) }, taken: later },
    { account: { ...closed, created_at_timestamp: first(early) - 60 * DAY }, taken: early },
  ].filter(({ taken }) => taken.length > 0)
}

export const wePayAccounts = (gifts: Gift[]) => wePayBooks(gifts).map(({ account }) => account)

const wePayTypes = {
  payment: 'merchant_payment',
  deposit: 'payout',
  refund: 'merchant_payment_refund',
  dispute: 'merchant_chargeback',
}

function wePayTransaction(movement: Movement): BankActivityTransaction {
  const { kind, gift, time, amount, fee } = movement
  return {
    create_time: time,
    type: wePayTypes[kind],
    owner: {
      id: `4c1e52b9-77a0-4d13-9be2-5f08c3${serial(movement)}`,
      custom_data: kind === 'payment' && isRefunded(gift) ? { refund_id: `refund-${gift.id}` } : {},
    },
    gross_amount: amount,
    fee_amount: fee,
    net_amount: amount - fee,
  }
}

/** The time window that ends at the given time. It begins with the last month that has transactions. */
export function wePayWindow(gifts: Gift[], end_date: number, accountId?: number): BankActivityPage {
  // Without an id each account is compared with itself, so the first one is found. An unknown id
  // finds none and gives an empty window.
  const book = wePayBooks(gifts).find(({ account }) => account.id === (accountId ?? account.id))
  const earlier = movementsUntil(end_date, book?.taken ?? [])
  const last = new Date((earlier[0]?.time ?? 0) * 1000)
  // The month begins in the server's local time zone. If the newest transaction is from 20 March,
  // the window starts on 1 March.
  const start_date = new Date(last.getFullYear(), last.getMonth()).getTime()
  const transactions = earlier.filter(({ time }) => time * 1000 >= start_date).map(wePayTransaction)
  return { transactions, start_date, end_date }
}

const stripeTypes = { payment: 'payment', deposit: 'payout', refund: 'payment_refund', dispute: 'adjustment' }

function stripeTransaction(movement: Movement): StripeBankTransaction {
  const { kind, gift, time, amount, fee, charity } = movement
  const metadata = {
    message_from: gift.name,
    internal_reference: reference(gift),
    ...(charity > 0 && { wishvale_gives_amount: String(charity / 100) }),
  }
  return {
    id: `txn_3QkW8mR4bXw8${serial(movement)}`,
    created: time,
    type: stripeTypes[kind],
    amount,
    fee,
    net: amount - fee,
    ...(kind === 'payment' && { source_transaction: { refunded: isRefunded(gift), metadata } }),
  }
}

/** A page of the report. A cursor is the id of the transaction before or after the page. */
export function stripePage(gifts: Gift[], next?: string, previous?: string): StripeBankPage {
  const taken = paidBy(BANK_DEPOSIT, gifts)
  const all = movementsUntil(Date.now(), taken).map(stripeTransaction)
  // Gives -1 for an unknown id, so an unknown `next` leads to the first page.
  const at = (id: string) => all.findIndex((transaction) => transaction.id === id)
  const goesBack = !next && previous
  // `end` is exclusive, and `next` wins if both cursors are given. With `next` at index 9 the page
  // is 10 to 19. With `previous` at index 20 it is also 10 to 19, and at index 5 only 0 to 4.
  const end = goesBack ? Math.max(0, at(previous)) : (next ? at(next) + 1 : 0) + PAGE_SIZE
  const start = Math.max(0, end - PAGE_SIZE)
  const transactions = all.slice(start, end)
  // `has_more` looks in the direction of paging: towards newer transactions when going back,
  // otherwise towards older ones. The order statuses cover all gifts of this provider, not just
  // those on the page.
  return {
    transactions,
    next: transactions.at(-1)?.id ?? null,
    previous: transactions[0]?.id ?? null,
    has_more: goesBack ? start > 0 : end < all.length,
    order_statuses: Object.fromEntries(taken.map((gift) => [reference(gift), gift.order?.status ?? ''])),
  }
}
