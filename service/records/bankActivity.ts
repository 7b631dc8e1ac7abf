/*
 * Derives the bank reports of two payment services from the couple's gifts, without storing any
 * transactions. A gift that was paid online yields a payment and, three days later, a payout of
 * its net amount. wePayWindow selects by a span of time, stripePage by cursors in a list with the
 * newest first. Amounts are in cents and transaction times in seconds, while the windows are in
 * milliseconds.
 */
import type {
  BankActivityPage,
  BankActivityTransaction,
  StripeBankPage,
  StripeBankTransaction,
  WePayClearAccount,
} from '@/shell/records/bankActivity'
import type { Gift } from './gifts'

const DAY = 86_400_000
const WINDOW = 45 * DAY
const PAGE_SIZE = 10
const DEPOSIT_DELAY = 3 * DAY

/**
 * Rounding is needed because 19.99 * 100 is slightly less than 1999.
 */
const cents = (gift: Gift) => Math.round(gift.itemprice * gift.number * 100)
/**
 * 2.9 percent and 30 cents: 10000 gives 290 + 30 = 320.
 */
const cardFee = (amount: number) => Math.round(amount * 0.029) + 30
const seconds = (milliseconds: number) => Math.floor(milliseconds / 1000)
const paidOnline = (gifts: Gift[]) => gifts.filter(({ usercreated }) => !usercreated)
/**
 * Links a transaction to its entry in order_statuses, so both must use this form.
 */
const reference = (gift: Gift) => `WV-${gift.id}`

/**
 * The account in use must stay first, because wePayWindow compares with index 0.
 */
export const wePayAccounts = (now = Date.now()): WePayClearAccount[] => [
  { id: 71, account_id: '1204567890', deleted_at: null, created_at_timestamp: now - 120 * DAY },
  {
    id: 70,
    account_id: '1201114321',
    deleted_at: '2019-11-04 10:12:00',
    created_at_timestamp: now - 400 * DAY,
  },
]

/** The window of activity that ends at a moment; only the account in use has any. */
export function wePayWindow(gifts: Gift[], end_date: number, accountId?: number): BankActivityPage {
  const start_date = end_date - WINDOW
  const isUsed = accountId === undefined || accountId === wePayAccounts()[0]?.id
  // Payment and payout are filtered separately, so a payout can fall into a later window than its
  // payment. The start is excluded and the end included: adjoining windows show nothing twice.
  const transactions = (isUsed ? paidOnline(gifts) : [])
    .flatMap((gift): BankActivityTransaction[] => {
      const gross_amount = cents(gift)
      const fee_amount = cardFee(gross_amount)
      const net_amount = gross_amount - fee_amount
      const given = Date.parse(gift.purchased)
      const owner = { id: `pay-4c1e-77a0-${gift.id}`, custom_data: {} }
      return [
        {
          create_time: seconds(given),
          type: 'merchant_payment',
          owner,
          gross_amount,
          fee_amount,
          net_amount,
        },
        {
          create_time: seconds(given + DEPOSIT_DELAY),
          type: 'payout',
          owner: { id: `out-4c1e-77a0-${gift.id}` },
          gross_amount: net_amount,
          fee_amount: 0,
          net_amount,
        },
      ]
    })
    .filter(({ create_time }) => create_time > start_date / 1000 && create_time <= end_date / 1000)
  return { transactions, start_date, end_date }
}

function stripeTransactions(gifts: Gift[]): StripeBankTransaction[] {
  return paidOnline(gifts)
    .flatMap((gift, index): StripeBankTransaction[] => {
      // The second gift and every fourth after it carry a donation of 2, which makes 200 cents.
      const wishvale_gives_amount = index % 4 === 1 ? 2 : undefined
      const charity = (wishvale_gives_amount ?? 0) * 100
      const amount = cents(gift) + charity
      // The donation is in the amount and again in the fee, so the couple's net does not contain
      // it. A gift of 100.00 gives amount 10200, fee 296 + 30 + 200 = 526 and net 9674.
      const fee = cardFee(amount) + charity
      const net = amount - fee
      const given = Date.parse(gift.purchased)
      return [
        {
          id: `txn_3QkW8mR4bXw8${gift.id}`,
          created: seconds(given),
          type: 'payment',
          amount,
          fee,
          net,
          source_transaction: {
            refunded: false,
            metadata: {
              message_from: gift.name,
              internal_reference: reference(gift),
              ...(wishvale_gives_amount !== undefined && { wishvale_gives_amount }),
            },
          },
        },
        {
          id: `txn_1QkX2pR4bXw8${gift.id}`,
          created: seconds(given + DEPOSIT_DELAY),
          type: 'payout',
          amount: -net,
          fee: 0,
          net: -net,
        },
      ]
    })
    .filter(({ created }) => created <= seconds(Date.now()))
    .sort((one, other) => other.created - one.created)
}

/** One page of the report; a cursor is the id of the transaction that the page begins after or ends before. */
export function stripePage(gifts: Gift[], next?: string, previous?: string): StripeBankPage {
  const all = stripeTransactions(gifts)
  const at = (id: string) => all.findIndex((transaction) => transaction.id === id)
  // After the id at index 9 the page starts at 10; before the id at index 10 it starts at 0. An
  // unknown id has index -1 and leads to the first page. `next` wins if both are given.
  const start = next ? at(next) + 1 : previous ? Math.max(0, at(previous) - PAGE_SIZE) : 0
  const transactions = all.slice(start, start + PAGE_SIZE)
  // has_more looks in the direction of paging: towards newer entries with `previous`, otherwise
  // towards older ones.
  return {
    transactions,
    next: transactions.at(-1)?.id ?? null,
    previous: transactions[0]?.id ?? null,
    has_more: !next && previous ? start > 0 : start + PAGE_SIZE < all.length,
    order_statuses: Object.fromEntries(gifts.map((gift) => [reference(gift), gift.order?.status ?? ''])),
  }
}
