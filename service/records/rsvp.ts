import type { Couple } from './couple'

/** The URL of the RSVP form. It contains the couple's id if its page has no path. */
export const rsvpFormPath = ({ user, account }: Couple) => `/rsvp/${user.path ?? account.id}`

/** Links that were shared before the page had a path contain the id, and stay valid. */
export const hasRsvpForm = ({ user, account }: Couple, name: string) =>
  [user.path?.toLowerCase(), String(account.id)].includes(name.toLowerCase())

/** The URL for guests; `null` if the form is off or its deadline has passed. */
export function rsvpPath(couple: Couple): string | null {
  const { rsvp_form_enabled, deadline_date } = couple.guests.settings
  const isOver = deadline_date !== null && Date.parse(deadline_date) <= Date.now()
  return rsvp_form_enabled && !isOver ? rsvpFormPath(couple) : null
}

/** The URL for the website's menu; `null` if the form is hidden there. */
export const rsvpLinkOnSite = (couple: Couple) =>
  couple.guests.settings.show_link_on_site ? rsvpPath(couple) : null
