import type { TextTable } from '@/shell/records/classic'
import { accountTexts } from './account'
import { contactTexts } from './contacts'
import { designTexts } from './design'
import { formTexts } from './forms'
import { giftTexts } from './gifts'
import { linkTexts } from './links'
import { itemEditorTexts } from './itemEditor'
import { itemListTexts } from './itemList'
import { pageTexts } from './pageTexts'
import { photoTexts } from './photos'
import { setupTexts } from './setup'
import { sharingTexts } from './sharing'
import { shellTexts } from './shell'
import { weddingTexts } from './wedding'
import { updateTexts } from './updates'

/** Every text of the classic pages. Each area keeps its own in a file of its name and joins them here. */
export const texts: TextTable = {
  ...accountTexts,
  ...contactTexts,
  ...designTexts,
  ...formTexts,
  ...giftTexts,
  ...linkTexts,
  ...itemEditorTexts,
  ...itemListTexts,
  ...pageTexts,
  ...photoTexts,
  ...setupTexts,
  ...sharingTexts,
  ...shellTexts,
  ...weddingTexts,
  ...updateTexts,
}
