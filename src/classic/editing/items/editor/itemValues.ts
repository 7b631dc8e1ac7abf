import type { ClassicItem } from '@/shell/records/regitems'
import type { FormErrors } from '@/shell/forms/useForm'
import { currency, typedAmount, wholeAmount } from '@/shell/money'
import { App } from '../../../shell/app'
import { urlRegexp } from '../../../shell/tools/checks'
import { getString } from '../../../shell/texts'

/** The values of an item's form, as they are sent. */
export interface ItemValues {
  itemid: string
  item_image_id: number
  txt_item_name: string
  txt_item_desc: string
  txt_item_url: string
  txt_item_req: string
  txt_item_need: string
  txt_item_price: string
}

export const NEW_ITEM = '0a'

const blank: ItemValues = {
  itemid: NEW_ITEM,
  item_image_id: 0,
  txt_item_name: '',
  txt_item_desc: '',
  txt_item_url: '',
  txt_item_req: '',
  txt_item_need: '',
  txt_item_price: '',
}

/** Older items and items from other stores can have cents in their price. */
export const hasCents = (item?: ClassicItem) => Number(item?.price ?? 0) % 1 !== 0

/** An unknown number stays empty: saving a 0 would replace it. */
const digitsOf = (number: number | string | null) => (number === null ? '' : String(Number(number)))

export function valuesOf(item?: ClassicItem): ItemValues {
  if (!item) return blank
  return {
    itemid: String(item.id),
    item_image_id: Number(item.imageid),
    txt_item_name: item.name,
    txt_item_desc: item.description,
    txt_item_url: item.link,
    txt_item_req: digitsOf(item.numRequested),
    txt_item_need: digitsOf(item.numRemaining),
    txt_item_price: hasCents(item) ? Number(item.price).toFixed(2) : digitsOf(item.price),
  }
}

/** The fields of a stored item as the server has sent them, under the names of the form. */
export const storedValues = (item: ClassicItem) => ({
  itemid: item.id,
  item_image_id: item.imageid,
  txt_item_name: item.name,
  txt_item_desc: item.description,
  txt_item_url: item.link,
  txt_item_req: item.numRequested,
  txt_item_need: item.numRemaining,
  txt_item_price: item.price,
})

const texts = ['txt_item_name', 'txt_item_desc', 'txt_item_url'] as const
const numbers = ['item_image_id', 'txt_item_req', 'txt_item_need', 'txt_item_price'] as const

/** Surrounding spaces do not count as a change, nor does 0 instead of an empty value. */
export const isItemChanged = (typed: ItemValues, saved: ItemValues) =>
  texts.some((name) => typed[name].trim() !== saved[name].trim()) ||
  numbers.some((name) => Number(typed[name]) !== Number(saved[name]))

/** A stored link may stay as it is. */
export const checkItem = (typed: ItemValues, item?: ClassicItem): FormErrors<ItemValues> => ({
  txt_item_name: typed.txt_item_name.trim() === '',
  txt_item_url:
    !['', item?.link.trim()].includes(typed.txt_item_url.trim()) && !urlRegexp.test(typed.txt_item_url),
  txt_item_price: !hasCents(item) && /\D/.test(typed.txt_item_price),
})

const isAtLeast = (least: number, text: string) => text !== '' && Number(text) >= least

/** The errors of the numbers, for each field and as a single message. */
export function checkNumbers({ itemid, txt_item_req, txt_item_need, txt_item_price }: ItemValues) {
  const { minimum_amount, maximum_amount } = App.userData.currency
  const price = typedAmount(txt_item_price) ?? 0
  const invalid = getString('lbl_invalid_number')
  const errors: FormErrors<ItemValues> = {}
  const complaints: string[] = []
  if (!isAtLeast(1, txt_item_req)) errors.txt_item_req = invalid
  if (itemid !== NEW_ITEM && !isAtLeast(0, txt_item_need)) errors.txt_item_need = invalid
  if (!(price > 0)) errors.txt_item_price = invalid
  else if (price < minimum_amount || price > maximum_amount) {
    complaints.push(`Invalid amount. Please enter amount between ${minimum_amount} and ${maximum_amount}`)
  }
  if (Object.keys(errors).length > 0) complaints.push(invalid)
  if (Number(txt_item_need) > Number(txt_item_req)) {
    errors.txt_item_need = getString('lbl_remaining_more_than_req')
    complaints.push(errors.txt_item_need)
  }
  return { errors, complaint: complaints.join(', ').replaceAll('.,', ',') }
}

export function totalOf({ txt_item_price, txt_item_req }: ItemValues, mayHaveCents = false): string {
  const { symbol } = App.userData.currency
  const price = (mayHaveCents ? typedAmount : wholeAmount)(txt_item_price) ?? 0
  const total = price * (Number(txt_item_req) || 0)
  return currency(total, symbol.length > 1 ? `${symbol} ` : symbol)
}
