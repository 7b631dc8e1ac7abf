import { messageOf } from '@/shell/failures'
import { isAnything, isNumeric, isText, isTextOrNull, partlyChecked, shape } from '@/shell/guards/shape'
import { isGiftCardProduct } from '@/shell/records/giftCards'
import type { CardOffer, DebitCardOffer, MassPayOffer } from '@/shell/records/payouts'
import { askForData } from '../../requests/changes'

const limits = { min: isNumeric, max: isNumeric }
const isBalance = (value: unknown): value is CardOffer['balance'] => !value || isNumeric(value)

const isCardOffer = shape<CardOffer>({ product: isGiftCardProduct, balance: isBalance })
const isMassPayOffer = shape<MassPayOffer>({
  giftcard: partlyChecked<MassPayOffer['giftcard']>({
    friendlyname: isText,
    faceplate_link: isText,
    ...limits,
  }),
  payout_fee: isNumeric,
  available_balance: isNumeric,
  has_active_payout_request: isAnything,
  lifetime_reached: isAnything,
})
const isDebitCardOffer = shape<DebitCardOffer>({
  giftcard: shape(limits),
  available_balance: isNumeric,
  img_url: isTextOrNull,
  daily_max_reached: isAnything,
})

/** Returned in place of an offer while another payout is in progress. */
export const IN_PROGRESS = 'in progress'

/** The server rejects a new payout while another one is in progress. */
export const meansInProgress = (error: unknown) => messageOf(error) === 'Have active payout request'

/**
 * The current terms and limits for a payout. They are loaded again for each visit of a payout screen, and never
 * cached.
 */
export const payoutOffers = {
  card: (brand: string) =>
    askForData('/users/redemptions/get-card-data', { params: { b: brand }, expect: isCardOffer }),

  async massPay(type: string): Promise<MassPayOffer | typeof IN_PROGRESS> {
    try {
      return await askForData(`/users/mass-pay-redeem/get-the-gift-card/${type}`, { expect: isMassPayOffer })
    } catch (error) {
      if (meansInProgress(error)) return IN_PROGRESS
      throw error
    }
  },

  prepaidCard: () => askForData('/users/debit-card/get-the-card', { expect: isDebitCardOffer }),
}
