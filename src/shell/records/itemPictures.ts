import { isCode, isId, isText, lookupOf, shape, shownListOf, type Checked } from '../guards/shape'

/** A stock picture for items. */
const isStockPicture = shape({
  id: isId,
  /** Path on the uploads host. */
  thumburl: isCode,
  keywords: isText,
})
export type StockPicture = Checked<typeof isStockPicture>

/** By category, in the order in which they are offered. */
export const areStockPictures = lookupOf(shownListOf(isStockPicture))
export type StockPictures = Checked<typeof areStockPictures>
