import { PAYMENT_TYPE_BALANCE } from '@/shell/appConstants'
import { isRecord } from '@/shell/guards/shape'
import { WV } from '@/shell/session/wv'
import { useCouple } from '../../common/useCouple'
import { toCents } from '../../store/cart'

/** The limits of a gift whose amount the guest chooses. */
export const minimumAmount = () => WV.minimum_amount || 10
export const maximumAmount = () => WV.maximum_amount || 1500
export const isWithinLimits = (amount: number) => amount >= minimumAmount() && amount <= maximumAmount()

/** Whether the couple has a balance, which allows gift cards in the cart. */
export function isBalanceUser(): boolean {
  const payment = WV.user?.payment_type
  return isRecord(payment) && payment.online_payment_type === PAYMENT_TYPE_BALANCE
}

/** Amounts on the website have no added decimals: "$120", "$3.3". */
export function usePrices() {
  const couple = useCouple()
  return {
    symbol: () => couple.currencySymbol,
    price: (amount: number | string) => couple.currencySymbol + toCents(Number(amount)),
  }
}
