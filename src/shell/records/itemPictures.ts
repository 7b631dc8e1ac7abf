/** A stock picture for items. */
export interface StockPicture {
  id: number | string
  /** Path on the uploads host. */
  thumburl: string
  keywords: string
}

/** By category, in the order in which they are offered. */
export type StockPictures = Record<string, StockPicture[]>
