import type { Couple } from '../couple'
import {
  hasLeftWallet,
  newParcel,
  payingAccount,
  walletBalance,
  type Gift,
  type Gifts,
  type Redemption,
} from './gifts'
import { daysAgo } from '../moments'

export const PREPAID_CARD = 'REWARD-PASS-OPEN-LOOP-MASTERCARD-US'
export const MASS_PAY_BRANDS = ['PAYPAL-REDEEM', 'VENMO-REDEEM']
export const MASS_PAY_FEE = 2.2

const MASS_PAY_LIFETIME = 10_000
const CARDS_A_DAY = 15
const DAY_SECONDS = 86_400

/** How the simulated payment providers behave. */
export interface PayoutSetup {
  /** The final status of a pending redemption. With "PENDING" it stays pending. */
  outcome: string
  /** The number of status requests that still return "PENDING". */
  pendingLooks: number
  dailyMaxReached: boolean
  lifetimeReached: boolean
}

export const createPayoutSetup = (): PayoutSetup => ({
  outcome: 'PROCESSED',
  pendingLooks: 1,
  dailyMaxReached: false,
  lifetimeReached: false,
})

/** The code of a gift card. It is always the same for a gift card from a guest. */
export const codeOf = ({ id, brand, purchased_id }: Pick<Redemption, 'id' | 'brand' | 'purchased_id'>) =>
  purchased_id ? `${brand.slice(-5)}-${purchased_id}-GIFT` : `WV-${id}-GIFT`

type Wallet = Pick<Couple, 'gifts' | 'payouts'>

const paidTo = ({ redemptions }: Gifts, brands: string[]) =>
  redemptions.filter((one) => brands.includes(one.brand) && hasLeftWallet(one))

export const hasActivePayout = ({ redemptions }: Gifts) =>
  redemptions.some(({ status }) => status === 'REQUESTED')

export const isDailyMaxReached = ({ gifts, payouts }: Wallet) =>
  payouts.dailyMaxReached ||
  paidTo(gifts, [PREPAID_CARD]).filter(({ date = 0 }) => date > Date.now() / 1000 - DAY_SECONDS).length >=
    CARDS_A_DAY

export const isLifetimeReached = ({ gifts, payouts }: Wallet) =>
  payouts.lifetimeReached ||
  paidTo(gifts, MASS_PAY_BRANDS).reduce((sum, one) => sum + one.redemption_value, 0) >= MASS_PAY_LIFETIME

/** Every call is a new redemption. Newest first. */
export function payOut(
  { gifts, payouts }: Wallet,
  payout: Omit<Redemption, 'id' | 'status'> & { status?: string },
): Redemption {
  const redemption: Redemption = {
    id: Math.max(5200, ...gifts.redemptions.map(({ id }) => id)) + 1,
    date: Math.floor(Date.now() / 1000),
    status: 'PENDING',
    account: payingAccount(gifts),
    ...payout,
  }
  if (redemption.status === 'PENDING') {
    redemption.course = { looks: payouts.pendingLooks, outcome: payouts.outcome }
  }
  gifts.redemptions.unshift(redemption)
  return redemption
}

/** The status changes after a number of requests, not after a time, which keeps tests simple. */
export function pollRedemption({ gifts }: Wallet, id: number): Redemption | undefined {
  const redemption = gifts.redemptions.find((one) => one.id === id)
  if (redemption?.course && redemption.course.looks-- <= 0) {
    redemption.status = redemption.course.outcome
    delete redemption.course
  }
  return redemption
}

/** The settings for tests. Missing ones stay unchanged. */
export interface PayoutArrangement extends Partial<PayoutSetup> {
  /** Adds a gift or a redemption to reach the balance. */
  balance?: number
  /** Creates a pending PayPal payout, or completes the pending ones. */
  activePayout?: boolean
  /** The account is too new for withdrawals. */
  newAccount?: boolean
}

function setBalance(couple: Couple, balance: number): void {
  const { gifts } = couple
  const missing = balance - walletBalance(gifts)
  const model = gifts.purchased.find(({ fund_status }) => fund_status === 'TRANSFERRED')
  if (missing < 0) payOut(couple, { brand: 'CEDARCLAY', redemption_value: -missing, status: 'PROCESSED' })
  if (missing <= 0 || !model) return
  const id = Math.max(...gifts.purchased.map((gift) => gift.id)) + 1
  const parcel = newParcel({ opened: true })
  const gift: Gift = {
    ...model,
    id,
    parcel,
    item: null,
    itemname: 'Gift Any Amount',
    itemprice: missing,
    number: 1,
  }
  gifts.purchased.unshift(gift)
}

export function arrangePayouts(couple: Couple, arrangement: PayoutArrangement): void {
  const { balance, activePayout, newAccount, ...setup } = arrangement
  Object.assign(couple.payouts, setup)
  if (activePayout) payOut(couple, { brand: 'PAYPAL-REDEEM', redemption_value: 25, status: 'REQUESTED' })
  if (activePayout === false) {
    for (const one of couple.gifts.redemptions) if (one.status === 'REQUESTED') one.status = 'PROCESSED'
  }
  if (balance !== undefined) setBalance(couple, balance)
  if (newAccount !== undefined) couple.user.created_at = daysAgo(newAccount ? 1 : 200)
}
