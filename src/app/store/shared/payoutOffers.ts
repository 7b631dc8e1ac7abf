import { messageOf } from '@/shell/failures'
import { isCardOffer, isDebitCardOffer, isMassPayOffer, type MassPayOffer } from '@/shell/records/payouts'
import { askForData } from '../../requests/changes'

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
