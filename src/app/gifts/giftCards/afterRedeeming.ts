import { settings } from '@/platform/settings'
import { windowOpen } from '../../common/links/open'
import { leaveFor } from '../payout/ways'

export const openGiftCardCode = (redemptionId: number) =>
  windowOpen(`/users/redemptions/lookup/${redemptionId}`)

/** An Amazon card has no code, because the money is credited to the couple's Amazon account. */
export const openAmazonShop = () => leaveFor(settings.amazonGCURL)
