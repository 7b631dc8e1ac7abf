import { html } from 'hono/html'
import type { Couples } from '../../couples'
import { changeGuestList } from './guestList'
import { fillGaps } from './knownGuests'
import { setAttribute } from '../../records/attributes'
import type { Couple } from '../../records/couple'
import { namesOf } from '../../records/facts'
import type { ServiceApp } from '../../app'
import { fieldsOf, textOf } from '../answers'
import { backIfPublished, guestPage } from '../guestPages'
import { formLook } from '../pageForm'
import { answerLocked, isOwnPage, isUnlocked, rsvpLock } from '../pagePassword'
import { page } from '../publicPages'

/** The link contains the id of the account, so that it stays valid when the page's URL changes. */
export const collectorPath = ({ account }: Couple) => `/contact-info/${account.id}`

const LONGEST_ANSWER = 200

const questions = [
  ['fname', 'First Name', 'required autocomplete="given-name"'],
  ['lname', 'Last Name', 'required autocomplete="family-name"'],
  ['email', 'E-mail', 'type="email" autocomplete="email"'],
  ['phone', 'Phone', 'type="tel" autocomplete="tel"'],
  ['address1', 'Street Address', 'autocomplete="address-line1"'],
  ['city', 'City', 'autocomplete="address-level2"'],
  ['state', 'State', 'autocomplete="address-level1"'],
  ['zip_code', 'Zip Code', 'autocomplete="postal-code"'],
] as const

const form = `${String(formLook)}
  <form method="post">
    ${questions.map(([name, label, more]) => `<label>${label}<input name="${name}" ${more} /></label>`).join('')}
    <button>Send</button>
  </form>`

/** The illustrations for the collector, its introduction and the e-mail history. */
const scenes = {
  '/assets/img/CC_Envelope@2x.png': 'letters',
  '/assets/img/rsvp_guest_list.jpeg': 'garden',
  '/assets/img/guest/no-guest-messages.svg': 'letters',
}
const posterScenes = ['couple', 'letters', 'garden', 'cake']

/** The routes without a session: the form for guests' addresses, and its pictures. */
export function collectorPageRoutes(app: ServiceApp, couples: Couples): void {
  app.on(['GET', 'POST'], '/contact-info/:account', async (context) => {
    const couple = couples.find(({ isClosed }, one) => !isClosed && collectorPath(one) === context.req.path)
    if (!couple)
      return context.html(page('Not Found', 'Please ask the couple for their link.', 'coast-9', ''), 404)
    if (!isOwnPage(context, couple) && !isUnlocked(context, rsvpLock(couple)))
      return answerLocked(context, rsvpLock(couple))
    const names = String(await html`${namesOf(couple)}`)
    if ('sent' in context.req.query())
      return context.html(
        guestPage(
          couple,
          'Thank You!',
          `${names} have your details now.`,
          'table-4',
          backIfPublished(couple),
        ),
      )

    const fields = await fieldsOf(context)
    const text = (name: string) => (textOf(fields[name]) ?? '').slice(0, LONGEST_ANSWER)
    const guest = Object.fromEntries(questions.map(([name]) => [name, text(name)]))
    if (!guest.fname || !guest.lname)
      return context.html(guestPage(couple, names, 'Tell us where to send your invitation.', 'table-4', form))
    if (!fillGaps(couple.guests, guest)) changeGuestList(couple.guests, 'add-new', guest)
    return context.redirect(`${collectorPath(couple)}?sent`, 303)
  })

  for (const [path, scene] of Object.entries(scenes))
    app.get(path, (context) => context.redirect(`/assets/img/scenes/${scene}.svg`))
  app.get('/assets/videos/rsvp-popup-videos/posters/:name', (context) => {
    const step = Number(/\d/.exec(context.req.param('name'))?.[0])
    return context.redirect(`/assets/img/scenes/${posterScenes[step - 1] ?? 'letters'}.svg`)
  })
  // There are no videos, only their preview pictures.
  app.get('/assets/videos/rsvp-popup-videos/:name', (context) => context.body(null, 204))
}

export function collectorRoutes(app: ServiceApp): void {
  app.post('/users/user-attributes/set-user-seen-rsvp-popup', (context) => {
    setAttribute(context.var.couple.attributes, 'USER_SEEN_RSVP_POPUP')
    return context.json({ data: {} })
  })
}
