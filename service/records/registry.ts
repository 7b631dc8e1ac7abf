import type { ItemSection, Product, RegistryItem } from '@/shell/records/items'
import { brands } from './money/brands'
import type { Profile } from './profile'

/** The product id of all items that a couple has written itself. */
export const OWN_ITEM = 70

/** The couple's gift list. `type` and `xtype` are 0 while it is shown. */
export interface Registry {
  items: RegistryItem[]
  type: number
  xtype: number
  hasAddedItems: boolean
  item_sections: ItemSection[]
  offersAnyAmount: boolean
  /** The any-amount gift while it is hidden. It keeps its id, which carts can contain. */
  withheldAmount?: RegistryItem
  /** Ids are not used again, because gifts and carts can contain those of deleted items. */
  lastId: number
}

const blank: Omit<RegistryItem, 'id' | 'orderid'> = {
  name: '',
  description: null,
  link: null,
  type: 'EXPERIENCE',
  price: 0,
  price_type: 'CUSTOM',
  min_price: null,
  max_price: null,
  numRequested: 1,
  numRemaining: 1,
  item_section_id: null,
  product_id: OWN_ITEM,
  product: null,
  imageid: 0,
  image: null,
  deleted_during_setup: false,
}

/** The gift for which guests choose the amount. */
export const isAnyAmount = ({ numRequested }: Pick<RegistryItem, 'numRequested'>) =>
  Number(numRequested) === -1

export type NewItem = Partial<RegistryItem> & Pick<RegistryItem, 'name'>

/** Adds an item to the end of the list. */
export function addItem(registry: Registry, item: NewItem): RegistryItem {
  const added: RegistryItem = {
    ...blank,
    numRemaining: Number(item.numRequested ?? 1),
    ...item,
    id: ++registry.lastId,
    orderid: Math.max(0, ...registry.items.map(({ orderid }) => orderid)) + 1,
  }
  registry.items.push(added)
  return added
}

/** A stock picture, by its name ("coast-2"). */
export function libraryPicture(scene: string): Pick<RegistryItem, 'image' | 'imageid' | 'thumburl'> {
  const rid = Number(scene.replace(/\D/g, ''))
  const thumburl = `/_assets/images/items/t/${scene}.jpg`
  return {
    imageid: rid,
    image: { rid, userid: 0, partnerid: 0, largeurl: `/_assets/images/items/l/${scene}.jpg`, thumburl },
    thumburl,
  }
}

/** A gift card. Guests choose an amount within its range. */
export function giftCard(name: string, product: Partial<Product> & { id: number }): NewItem {
  const range = { start: 25, end: 500 }
  const uri = `/_assets/images/products/giftcard-${product.id}.jpg`
  const { brand, friendlyname, description } = brands.find(({ id }) => id === product.id) ?? {}
  return {
    name,
    description: 'Gift card. Guests choose the amount.',
    type: 'PRODUCT',
    price_type: 'RANGE',
    min_price: range.start,
    max_price: range.end,
    price_options: product.id % 2 ? [25, 50, 100, 200, 350, 500] : [25, 50, 75, 100, 150, 250, 400, 500],
    product_id: product.id,
    product: {
      brand,
      friendlyname,
      description,
      product_type: 'GIFTCARD',
      price_type: 'RANGE',
      range: [range],
      brand_group: null,
      sku_group: null,
      images: [{ uri }],
      ...product,
    },
    brandid: product.id,
    branddescription: 'Valid for five years. Cannot be exchanged for cash.',
    faceplate_link: `giftcard-${product.id}.jpg`,
    priceRange: range,
    product_image_uri: uri,
  }
}

type Row = [name: string, description: string, scene: string, price: number, requested: number, remaining: number, section: number | null] // prettier-ignore

const ADVENTURES = 1
const TABLE = 2
const HOME = 3

const wishes: Row[] = [
  ['Sunset Sail for Two', 'An evening on the water off Lagos, with a glass of something cold.', 'coast-1', 120, 4, 1, ADVENTURES],
  ['Night at a Mountain Lodge', 'Wood stove, stars, no signal.', 'mountains-2', 180, 5, 2, ADVENTURES],
  ['Dinner by the Harbour', 'Grilled sardines and a table right at the quay.', 'table-3', 95, 4, 2, TABLE],
  ['Flights to Lisbon', 'Every share brings us a little closer to the gate.', 'city-4', 100, 12, 5, null],
  ['Crater Lake Hike', 'A guide, a thermos, and the twin lakes of Sete Cidades. We have wanted to see the blue one next to the green one since our very first date, when the restaurant had a faded poster of it above our table.', 'lake-5', 60, 2, 2, ADVENTURES],
  ['Tram & Tapas Tour', 'Up every hill, one small plate at a time.', 'city-6', 45, 2, 1, TABLE],
  ['Surf Lesson', 'Ben says he can already stand. Ana would like proof.', 'coast-7', 55, 2, 2, ADVENTURES],
  ['Cooking Class', 'Pastéis de nata from scratch.', 'table-8', 75, 2, 0, TABLE],
  ['Picnic in the Vineyard', 'A basket, a blanket and a view of the Douro.', 'mountains-9', 48, 2, 2, TABLE],
  ['Cast-Iron Casserole', 'For Sunday stews in our first kitchen.', 'table-10', 210, 1, 1, HOME],
  ['Linen Bedding', 'Washed linen, sand colour, queen size.', 'lake-11', 140, 1, 0, HOME],
] // prettier-ignore

/** The sample items of a new registry, which the couple can keep or remove. */
const starters: Row[] = [
  ['Romantic Dinner', 'A table for two with a view.', 'table-21', 50, 6, 6, null],
  ['Couples Massage', 'One hour of nothing at all.', 'lake-22', 75, 4, 4, null],
  ['Snorkelling Trip', 'Fish, fins and a picnic on the boat.', 'coast-23', 60, 4, 4, null],
  ['City Sightseeing', 'A day pass and comfortable shoes.', 'city-24', 30, 4, 4, null],
  ['Hotel Upgrade', 'The room with the balcony, please.', 'mountains-25', 100, 5, 5, null],
] // prettier-ignore

function addRows(registry: Registry, rows: Row[]): void {
  for (const [name, description, scene, price, numRequested, numRemaining, item_section_id] of rows) {
    const wish = { name, description, price, numRequested, numRemaining, item_section_id }
    addItem(registry, { ...wish, ...libraryPicture(scene) })
  }
}

export function createRegistry({ progress }: Profile): Registry {
  const registry: Registry = {
    items: [],
    type: 0,
    xtype: 0,
    offersAnyAmount: true,
    hasAddedItems: progress !== 'new',
    item_sections: [],
    lastId: 100,
  }
  addItem(registry, {
    name: 'Gift Any Amount',
    description: 'Choose the amount you would like to give.',
    numRequested: -1,
    numRemaining: -1,
    ...libraryPicture('coast-266'),
  })
  if (progress === 'new') addRows(registry, starters)
  if (progress === 'halfway') {
    addRows(registry, starters.slice(0, 2))
    addRows(registry, wishes.slice(3, 4))
  }
  if (progress === 'settled') {
    registry.item_sections = [
      { id: ADVENTURES, title: 'Adventures' },
      { id: TABLE, title: 'At the table' },
      { id: HOME, title: 'For our home' },
    ]
    addRows(registry, wishes)
    addItem(registry, giftCard('Cedar & Clay', { id: 301, brand_group: 'CEDARCLAY' }))
    addItem(registry, giftCard('Harbour Air', { id: 302, sku_group: 'HARBOURAIR' }))
  }
  return registry
}
