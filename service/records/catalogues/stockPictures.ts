/*
 * Provides the stock pictures that can be chosen for items, grouped by category and with keywords.
 * The table holds only scene names and keywords; the id and thumbnail of a picture come from the
 * registry's picture library. The grouped list is built once, when the module loads, and the
 * lookup by id searches that same list.
 */
import type { StockPicture } from '@/shell/records/itemPictures'
import { libraryPicture } from '../registry'

/**
 * The scene is the key handed to libraryPicture, so its spelling has to fit what that function
 * expects.
 */
type Row = [scene: string, keywords: string]

/**
 * The categories keep the order in which they are written here, because string keys like these
 * retain their insertion order. A picture in two categories has a full row in both, such as
 * mountains-9 under nature and under food. Keep the keywords of such rows equal, since each row
 * becomes its own object and a lookup by id returns only one of them.
 */
const categories: Record<string, Row[]> = {
  'Beach & Water': [
    ['coast-1', 'Sunset sail boat sea evening'],
    ['coast-7', 'Surf lesson waves beach'],
    ['coast-23', 'Snorkelling diving fish reef'],
    ['coast-38', 'Beach cabana sun lounger'],
    ['coast-40', 'Island ferry harbour'],
    ['coast-41', 'Jet ski speed boat'],
    ['coast-42', 'Whale watching dolphins boat tour'],
    ['coast-43', 'Overwater bungalow lagoon hotel'],
    ['coast-44', 'Fishing trip boat'],
    ['lake-33', 'Kayak canoe paddle tour'],
    ['lake-45', 'Lake swim jetty'],
    ['lake-46', 'Houseboat river cruise'],
  ],
  'Mountains & Nature': [
    ['mountains-2', 'Mountain lodge cabin night stars'],
    ['mountains-9', 'Vineyard picnic basket'],
    ['mountains-31', 'Hot-air balloon ride "Up & Away"'],
    ['mountains-39', 'Train Alps railway'],
    ['mountains-50', 'Ski pass lift snow'],
    ['mountains-51', 'Hiking boots trail guide'],
    ['mountains-52', 'Zip line forest adventure'],
    ['mountains-53', 'Camping tent fire'],
    ['mountains-54', 'National park entry'],
    ['lake-5', 'Crater lake hike'],
    ['lake-55', 'Waterfall jungle tour'],
    ['lake-56', 'Horse riding lake'],
  ],
  'Food & Drink': [
    ['table-3', 'Dinner by the harbour restaurant'],
    ['table-8', 'Cooking class pastry'],
    ['table-21', 'Romantic dinner for two candle'],
    ['table-32', 'Wine tasting cellar'],
    ['table-34', 'Breakfast in bed hotel'],
    ['table-60', 'Champagne toast bubbles'],
    ['table-61', 'Street food tour market'],
    ['table-62', 'Cocktails bar evening'],
    ['table-63', 'Coffee and cake café'],
    ['mountains-9', 'Vineyard picnic basket'],
  ],
  'City & Culture': [
    ['city-4', 'Flights travel plane ticket'],
    ['city-6', 'Tram city tour tapas'],
    ['city-24', 'City sightseeing day pass'],
    ['city-35', 'Museum day art'],
    ['city-36', 'Scooter rental vespa'],
    ['city-37', 'Theatre night opera'],
    ['city-70', 'Hotel night stay room'],
    ['city-71', 'Taxi airport transfer'],
    ['city-72', 'Concert tickets music'],
    ['city-73', 'Bicycle rental tour'],
    ['city-74', 'Photo shoot photographer'],
  ],
  'Rest & Wellness': [
    ['lake-22', 'Couples massage spa'],
    ['lake-80', 'Yoga morning class'],
    ['lake-81', 'Sauna hot spring'],
    ['mountains-25', 'Hotel upgrade balcony view'],
    ['coast-43', 'Overwater bungalow lagoon hotel'],
    ['coast-82', 'Hammock reading rest'],
  ],
  'For the Home': [
    ['table-10', 'Casserole kitchen pot'],
    ['table-90', 'Plates dishes tableware'],
    ['table-91', 'Glasses wine set'],
    ['table-92', 'Coffee machine espresso'],
    ['lake-11', 'Linen bedding sheets'],
    ['city-93', 'Sofa furniture living room'],
    ['city-94', 'Tools paint renovation house'],
    ['mountains-95', 'Garden plants tree'],
  ],
}

/**
 * Renames the library's fields to those of a stock picture. A missing thumbnail becomes an empty
 * string, so the field is there in any case.
 */
function stockPicture([scene, keywords]: Row): StockPicture {
  const { imageid: id, thumburl = '' } = libraryPicture(scene)
  return { id, thumburl, keywords }
}

/** The stock pictures for items, by category. Some belong to two categories. */
export const stockPictures = Object.fromEntries(
  Object.entries(categories).map(([category, rows]) => [category, rows.map(stockPicture)]),
)

/**
 * Flattens the categories in their written order and takes the first match. For a picture listed
 * twice, such as coast-43, the row under "Beach & Water" is the one found, not the one under "Rest
 * & Wellness". An id that is not in the list gives undefined, which callers have to handle.
 */
export const stockPictureOf = (id: number): StockPicture | undefined =>
  Object.values(stockPictures)
    .flat()
    .find((picture) => picture.id === id)
