/*
 * Turns an order into sheets of cards for printing or into one picture for sharing. Address, names
 * and date come from the couple's records; cardFaces draws them, and printSheets renders the
 * drawings and lays out the pages. The faces are passed front first, which decides the order of
 * the pages. A back needs both the order's wish for a QR code and an address.
 */
import type { Couple } from '../records/couple'
import { countryOf, firstNames, namesOf } from '../records/facts'
import { longDay } from '../records/moments'
import { borderNames, stampNames } from '../records/catalogues/memes'
import { registryCardBack, registryCardFront, saveTheDateBack, saveTheDateOverlay } from './cardFaces'
import { printed, printedOn, printSheets } from './printSheets'

export { CARD_STYLES } from './cardFaces'

export interface Order {
  couple: Couple
  origin: string
  addQrCode: boolean
}

/**
 * Empty without a path, which callers take as "no back". Number() matters because the text "0"
 * would count as true.
 */
const addressOf = ({ couple: { user }, origin }: Order) =>
  user.path ? `${origin}/${Number(user.use_site) ? 'site' : 'wedding'}/${user.path}` : ''

const shortened = (address: string) => address.replace('https://www.', '')

export async function registryCards(order: Order, style: number) {
  const address = addressOf(order)
  const faces = [registryCardFront(style, firstNames(order.couple), shortened(address))]
  if (order.addQrCode && address) faces.push(registryCardBack(address))
  // In inches: ten cards take 7 by 10, which leaves room for crop marks on Letter and A4.
  const grid = { width: 3.5, height: 2, columns: 2, rows: 5 }
  return printSheets('Registry Cards', countryOf(order.couple), grid, await Promise.all(faces.map(printed)))
}

/** "06.12.27" and "12.06.27" */
const shortDates: Partial<Record<string, string>> = { US: '$2.$3.$1', GB: '$3.$2.$1' }

/** The day of the wedding in a short pattern, or "12 June 2027". */
function cardDate({ detail }: Couple, pattern?: string): string {
  // Only the day counts, not a time after it. "2027-06-12" with "$2.$3.$1" gives "06.12.27".
  const day = detail.date?.slice(0, 10)
  if (!day) return ''
  return pattern ? day.replace(/^\d\d(\d\d)-(\d\d)-(\d\d)$/, pattern) : longDay(day, 'en-GB')
}

/** The photo with stamp, border, hashtag and date. Missing ids mean the first of each, as in the preview. */
function decorated(
  { couple }: Order,
  photo: Uint8Array,
  [stampId, borderId]: [stampId: number, borderId: number],
  date: string,
) {
  // Ids count from 1, so 0, NaN or an id past the end finds nothing and falls back to the first
  // name.
  const overlay = saveTheDateOverlay({
    stamp: stampNames[stampId - 1] ?? stampNames[0],
    border: borderNames[borderId - 1] ?? borderNames[0],
    hashtag: `#${couple.user.path ?? ''}`,
    date,
  })
  return printedOn(photo, overlay)
}

/**
 * Unlike the printed card, this uses the short date for GB too; countries without a pattern get
 * the long one.
 */
export const socialPicture = (order: Order, photo: Uint8Array, layers: [stampId: number, borderId: number]) =>
  decorated(order, photo, layers, cardDate(order.couple, shortDates[countryOf(order.couple)]))

/** Outside the US, the month has its name: guests from other countries could read 12.06.27 as 6 December. */
export async function saveTheDates(order: Order, photo: Uint8Array, stampId: number, borderId: number) {
  const { couple } = order
  const country = countryOf(couple)
  const date = cardDate(couple, country === 'US' ? shortDates.US : undefined)
  const address = addressOf(order)
  // The faces are still promises here; Promise.all keeps their order, whichever is finished first.
  const faces = [decorated(order, photo, [stampId, borderId], date)]
  if (order.addQrCode && address)
    faces.push(printed(saveTheDateBack(namesOf(couple), address, shortened(address))))
  const grid = { width: 5, height: 5, columns: 1, rows: 2 }
  return printSheets('Save the Date', country, grid, await Promise.all(faces))
}
