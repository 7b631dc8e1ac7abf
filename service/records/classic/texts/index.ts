import { accountTexts } from './account'
import { contactTexts } from './contacts'
import { designTexts } from './design'
import { formTexts } from './forms'
import { giftTexts } from './gifts'
import { linkTexts } from './links'
import { itemEditorTexts } from './itemEditor'
import { itemListTexts } from './itemList'
import { messageTexts } from './messages'
import { pageTexts } from './pageTexts'
import { paymentTexts } from './payments'
import { payPalTexts } from './payPal'
import { photoTexts } from './photos'
import { redemptionTexts } from './redemptions'
import { setupTexts } from './setup'
import { sharingTexts } from './sharing'
import { socialTexts } from './social'
import { shellTexts } from './shell'
import { weddingTexts } from './wedding'
import { updateTexts } from './updates'

/** The texts that the real server sends to the classic pages. The app has the others itself (`ownTexts.ts`). */
export const texts = {
  ...accountTexts,
  ...contactTexts,
  ...designTexts,
  ...formTexts,
  ...giftTexts,
  ...linkTexts,
  ...itemEditorTexts,
  ...itemListTexts,
  ...messageTexts,
  ...pageTexts,
  ...paymentTexts,
  ...payPalTexts,
  ...photoTexts,
  ...redemptionTexts,
  ...setupTexts,
  ...sharingTexts,
  ...socialTexts,
  ...shellTexts,
  ...weddingTexts,
  ...updateTexts,
}
