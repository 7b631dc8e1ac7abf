import {
  isNumber,
  isNumericOrNull,
  isText,
  isTextOrNull,
  nullable,
  optional,
  shape,
  type Checked,
} from '../guards/shape'

/** A travel partner's offer. */
export const isTravelDeal = shape({
  id: isNumber,
  title: isText,
  description: isTextOrNull,
  brand_name: optional(isTextOrNull),
  /** A URL, a path on the uploads host, or empty. */
  image: isTextOrNull,
  link_url: isText,
  button_text: isTextOrNull,
  promo_code: isTextOrNull,
  destination_id: isNumericOrNull,
  travel_type_id: isNumericOrNull,
  travel_type: nullable(shape({ name: isTextOrNull, icon: isTextOrNull })),
  discount_badge: isTextOrNull,
  urgency_text: isTextOrNull,
})
export type TravelDeal = Checked<typeof isTravelDeal>

export const isTravelDestination = shape({
  id: isNumber,
  destination: isText,
})
export type TravelDestination = Checked<typeof isTravelDestination>

export const isTravelDealType = shape({
  id: isNumber,
  name: isText,
})
export type TravelDealType = Checked<typeof isTravelDealType>
