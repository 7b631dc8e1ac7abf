import { settings } from '@/platform/settings'
import { windowOpen } from '../../common/links/open'
import { leaveFor } from '../payout/ways'

export const openGiftCardCode = (redemptionId: number) =>
  windowOpen(`/users/redemptions/lookup/${redemptionId}`)

/** An Amazon card has no code: the money is in the couple's account there. */
export const openAmazonShop = () => leaveFor(settings.amazonGCURL)
