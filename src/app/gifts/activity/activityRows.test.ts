/*
 * Checks how transactions of the two reports become rows. Each case names only the fields that
 * matter to it, since toMatchObject ignores the rest.
 */
import { expect, it } from 'vitest'
import { stripeRow, wePayRow } from './activityRows'

// Only a payment without a refund id can be refunded; an empty id counts as none, and an unknown
// type gets an empty name.
it.each([
  ['merchant_payment', null, { type: 'Payment', isRefunded: false, isRefundEnabled: true }],
  ['merchant_payment', { refund_id: '' }, { isRefunded: false, isRefundEnabled: true }],
  ['merchant_payment', { refund_id: 'r1' }, { isRefunded: true, isRefundEnabled: false }],
  ['merchant_payment_refund', {}, { type: 'Refund', isRefundEnabled: false }],
  ['payout', {}, { type: 'Settlement', isRefundEnabled: false }],
  ['merchant_chargeback', {}, { type: '', isRefunded: false, isRefundEnabled: false }],
])('reads the older service’s %s with %o', (type, custom_data, row) => {
  const amounts = { gross_amount: 900, fee_amount: 300, net_amount: 600 }
  const transaction = { create_time: 5, type, owner: { id: 'a', custom_data }, ...amounts }
  expect(wePayRow(transaction)).toMatchObject({ moment: 5000, ...row })
})

const refundedToAda = { refunded: true, metadata: { message_from: 'Ada' } }
/**
 * The donation is in dollars and the amounts are in cents. For '1.15', 1.15 * 100 gives
 * 114.99999999999999, which rounds to 115, so 900 becomes 785 and 300 becomes 185.
 */
const giving = (wishvale_gives_amount: number | string) => ({ metadata: { wishvale_gives_amount } })

// A refund can carry a source with a guest's name and a refunded mark, yet its row must not take
// them over.
it.each([
  ['payment', refundedToAda, { type: 'Payment', party: 'Ada', isRefunded: true, amount: 900, fee: 300 }],
  ['payment', undefined, { party: 'Wishvale', isRefunded: false, amount: 900 }],
  ['payment', giving(2), { party: 'Wishvale', amount: 700, fee: 100, net: 600 }],
  ['payment', giving('1.15'), { amount: 785, fee: 185, net: 600 }],
  ['payment_refund', refundedToAda, { type: 'Refund', party: 'Wishvale', isRefunded: false }],
  ['adjustment', null, { type: 'Refund' }],
  ['payout', undefined, { type: 'Deposit', party: 'Wishvale' }],
  ['transfer', undefined, { type: 'Deposit' }],
])('reads a %s of the deposit report from %o', (type, source_transaction, row) => {
  const transaction = { id: 'a', created: 5, type, amount: 900, fee: 300, net: 600, source_transaction }
  expect(stripeRow(transaction)).toMatchObject({ moment: 5000, ...row })
})
