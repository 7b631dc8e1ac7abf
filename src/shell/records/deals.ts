import {
  isNumber,
  isNumberOrNull,
  isText,
  isTextOrNull,
  nullable,
  optional,
  shape,
  type Checked,
} from '../guards/shape'

/** A partner offer on the dashboard. */
export const isDeal = shape({
  id: isNumber,
  /** `title`, `subtitle` and `body` are markup. */
  title: isText,
  subtitle: isTextOrNull,
  body: isTextOrNull,
  /** Path on the uploads host, without a leading "/". */
  img_src: isText,
  button_url: isTextOrNull,
  button_text: isTextOrNull,
  /** Set if the offer has personal codes. */
  code_group_id: isNumberOrNull,
  tracking_pixel: isTextOrNull,
})
export type DashDeal = Checked<typeof isDeal>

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
  destination_id: isNumberOrNull,
  travel_type_id: isNumberOrNull,
  travel_type: nullable(shape({ name: isText, icon: isTextOrNull })),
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
