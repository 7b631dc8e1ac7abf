import {
  defineRecord,
  flag,
  idOrNull,
  loadedNumber,
  textOrNull,
  timeOrNull,
  unread,
  type RecordOf,
} from '../guards/defineRecord'

/** The signed-in user's account. */
export const user = defineRecord({
  id: loadedNumber,
  /** The registry's id. */
  rid: idOrNull,
  first_name: textOrNull,
  last_name: textOrNull,
  /** The e-mail address the user signs in with. */
  username: textOrNull,
  email: textOrNull,
  /** The path of the couple's page; empty until the couple has chosen one. */
  path: textOrNull,
  /** Whether the couple's page is hidden from search engines. */
  hide: flag,
  login: timeOrNull,
  created_at: textOrNull,
  setup_completed_at: timeOrNull,
  /** Only whether there is a time counts. */
  email_verified_at: unread,
  fraud_status: textOrNull,
  /** "EMAIL" or "SMS"; empty while two-factor sign-in is off. */
  mfa_method: textOrNull,
  /** 1 for couples with a wedding website, 0 for those with the classic registry page. */
  use_site: flag,
  published: unread,
  disabled: unread,
  origin: unread,
  affiliate_id: unread,
  partnerid: unread,
  user_group_id: unread,
  domain: unread,
  name: unread,
  avatar: unread,
  timezone: unread,
  locale: unread,
  creation: unread,
  updated_at: unread,
})
export type User = RecordOf<typeof user>

/** Sent by the server next to the account. */
export const userLinks = defineRecord({
  rsvp_url: textOrNull,
  rsvp_form_link: textOrNull,
  rsvp_collector_url: textOrNull,
  /** Whether the registry is for an anniversary. */
  is_anniversary_event: flag,
})
