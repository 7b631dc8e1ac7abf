import type { Couple } from './couple'

/** Where the RSVP form lies. A couple without a page address is known by its id. */
export const rsvpFormPath = ({ user, account }: Couple) => `/rsvp/${user.path ?? account.id}`

/** The address for guests, while the form is switched on and its deadline has not come. */
export function rsvpPath(couple: Couple): string | null {
  const { rsvp_form_enabled, deadline_date } = couple.guests.settings
  const isOver = deadline_date !== null && Date.parse(deadline_date) <= Date.now()
  return rsvp_form_enabled && !isOver ? rsvpFormPath(couple) : null
}

/** The same for the website's menu, if the couple wants it there. */
export const rsvpLinkOnSite = (couple: Couple) =>
  couple.guests.settings.show_link_on_site ? rsvpPath(couple) : null
