/** A partner offer on the dashboard. */
export interface DashDeal {
  id: number
  /** `title`, `subtitle` and `body` are markup. */
  title: string
  subtitle: string | null
  body: string | null
  /** Path on the uploads host, without a leading "/". */
  img_src: string
  button_url: string | null
  button_text: string | null
  /** Set if the offer has personal codes. */
  code_group_id: number | null
  tracking_pixel: string | null
}

/** A travel partner's offer. */
export interface TravelDeal {
  id: number
  title: string
  description: string | null
  brand_name?: string | null
  /** A URL, a path on the uploads host, or empty. */
  image: string | null
  link_url: string
  button_text: string | null
  promo_code: string | null
  destination_id: number | null
  travel_type_id: number | null
  travel_type?: { name: string; icon: string | null } | null
  discount_badge: string | null
  urgency_text: string | null
}

export interface TravelDestination {
  id: number
  destination: string
}

export interface TravelDealType {
  id: number
  name: string
}
