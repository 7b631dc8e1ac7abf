import { settings } from '@/platform/settings'

export const PAYMENT_TYPE_BALANCE = 'BALANCE'
export const PAYMENT_TYPE_CUSTOM = 'CUSTOM'
export const PAYMENT_TYPE_OFFLINE = 'OFFLINE'
export const PAYMENT_TYPE_PAYPAL = 'PAYPAL'
export const PAYMENT_TYPE_PAYPAL_CP = 'PAYPAL_CP'
export const PAYMENT_TYPE_STRIPE = 'STRIPE'
export const PAYMENT_TYPE_BRAINTREE = 'BRAINTREE'

/** The keys of the balance accounts. */
export const PAYMENT_SITE_WISHVALE = 'WISHVALE'
export const PAYMENT_SITE_TARGET = 'TARGET'

export const PAYMENT_WEPAY_CLEAR = 10
export const ORDER_STATUS_PROCESSED = 'PROCESSED'

export const SITE_MODULE_COVER = 'COVER'
export const SITE_MODULE_GREETING = 'GREETING'
export const SITE_MODULE_WEDDING_DATE = 'WEDDING_DATE'
export const SITE_MODULE_WEDDING_LOCATION = 'WEDDING_LOCATION'
export const SITE_MODULE_RECEPTION_LOCATION = 'RECEPTION_LOCATION'
export const SITE_MODULE_TRAVEL_AND_ACCOMMODATION = 'TRAVEL_AND_ACCOMMODATION'
export const SITE_MODULE_GUEST_RESOURCES = 'GUEST_RESOURCES'
export const SITE_MODULE_REGISTRY_ITEMS = 'REGISTRY_ITEMS'
export const SITE_MODULE_DONATIONS = 'DONATIONS'
export const SITE_MODULE_CONTACT_US = 'CONTACT_US'
export const SITE_MODULE_HONEYMOON = 'HONEYMOON'
export const SITE_MODULE_UPDATES = 'UPDATES'
export const SITE_MODULE_GUEST_BOOK = 'GUEST_BOOK'

/** File-name endings of uploaded pictures. */
export const IMAGE_SUFFIX_LARGE = '_l.jpg'
export const IMAGE_SUFFIX_THUMB = '_t.jpg'

export const USER_ATTRIBUTE_PAYPAL_CONVERTED = 'PAYPAL_CONVERTED'

/** Values of the user's `fraud_status`; the first two both mean that the identity is verified. */
export const FRAUD_STATUS_VERIFIED = 'VERIFIED'
export const FRAUD_STATUS_STRIPE_VERIFIED = 'STRIPE_VERIFIED'
export const FRAUD_STATUS_FRAUD = 'FRAUD'
export const FRAUD_STATUS_SUSPICIOUS = 'SUSPICIOUS'
export const FRAUD_STATUS_REVIEW_REQUIRED = 'REVIEW_REQUIRED'

export const MAX_UPLOAD_BYTES = 5_000_000

/** This honeymoon destination means that none is set. */
export const TEXT_COMING_SOON = 'Coming Soon'
export const TEXT_UNKNOWN_NAME = 'Unknown Name'

/** The help desk's contact form. */
export const SUPPORT_CONTACT_URL = settings.supportContactUrl

export const EVENT_TYPE_WEDDING = 'WEDDING'
export const EVENT_TYPE_ANNIVERSARY = 'ANNIVERSARY'
export const EVENT_TYPE_OTHER = 'OTHER'

export const USER_MESSAGE_PAYMENTS_POPUP_2023 = 'PAYMENTS_POPUP_2023'
export const WISHVALE_GIVES_CODE = 'WISHVALE-GIVES'
