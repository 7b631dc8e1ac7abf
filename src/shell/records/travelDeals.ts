import {
  ifUsable,
  isCode,
  isNumber,
  isNumberOrNull,
  isText,
  isTextOrNull,
  shape,
  type Checked,
} from '../guards/shape'

/** A travel partner's offer. */
export const isTravelDeal = shape({
  id: isNumber,
  title: isCode,
  description: isTextOrNull,
  brand_name: isTextOrNull,
  /** A URL, a path on the uploads host, or empty. */
  image: isTextOrNull,
  link_url: isText,
  button_text: isTextOrNull,
  promo_code: isTextOrNull,
  destination_id: isNumberOrNull,
  travel_type_id: isNumberOrNull,
  travel_type: ifUsable(shape({ name: isTextOrNull, icon: isTextOrNull })),
  discount_badge: isTextOrNull,
  urgency_text: isTextOrNull,
})
export type TravelDeal = Checked<typeof isTravelDeal>

export const isTravelDestination = shape({
  id: isNumber,
  destination: isCode,
})
export type TravelDestination = Checked<typeof isTravelDestination>

export const isTravelDealType = shape({
  id: isNumber,
  name: isCode,
})
export type TravelDealType = Checked<typeof isTravelDealType>
