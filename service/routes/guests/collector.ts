/*
 * Serves the form on which guests enter their own contact details, under a link that needs no
 * session. A request passes the account lookup, the password lock and the checks of its answers
 * before it reaches the guest list, where it completes a listed guest or adds a new party. A
 * redirect then leads to the thank-you text. The other routes supply pictures and store an
 * attribute of the couple.
 */
import { html } from 'hono/html'
import type { Couples } from '../../couples'
import { changeGuestList } from './guestList'
import { fillGaps } from './knownGuests'
import { isEmailAddress } from '../../records/account'
import { countries } from '../../records/catalogues/countries'
import { setAttribute } from '../../records/attributes'
import type { Couple } from '../../records/couple'
import { countryOf, namesOf } from '../../records/facts'
import type { ServiceApp } from '../../app'
import { fieldsOf, textOf } from '../answers'
import { backIfPublished, guestPage, noSuchForm } from '../guestPages'
import { field, formLook } from '../pageForm'
import { answerLocked, isOwnPage, isUnlocked, rsvpLock } from '../pagePassword'
import { withKnownPlaces } from '../../spreadsheets/guestSheet'

/** The link contains the id of the account, so that it stays valid when the page's URL changes. */
export const collectorPath = ({ account }: Couple) => `/contact-info/${account.id}`

/**
 * Applies twice: as the maxlength in the browser and as a cut on the server, because a request
 * need not come from the form.
 */
const LONGEST_ANSWER = 200

/**
 * Each name is the key of the posted field, of its message in `wrong` and of the guest's field.
 * `isOptional` reaches only the drawn field: what the server requires is written out separately
 * where `wrong` is built.
 */
const questions = [
  { name: 'fname', label: 'First Name', autocomplete: 'given-name' },
  { name: 'lname', label: 'Last Name', autocomplete: 'family-name' },
  { name: 'email', label: 'E-mail', type: 'email', autocomplete: 'email', isOptional: true },
  { name: 'phone', label: 'Phone', type: 'tel', autocomplete: 'tel', isOptional: true },
  { name: 'address1', label: 'Street Address', autocomplete: 'address-line1', isOptional: true },
  { name: 'address2', label: 'Apartment or Floor', autocomplete: 'address-line2', isOptional: true },
  { name: 'city', label: 'City', autocomplete: 'address-level2', isOptional: true },
  { name: 'state', label: 'State or Region', autocomplete: 'address-level1', isOptional: true },
  { name: 'zip_code', label: 'Zip or Postal Code', autocomplete: 'postal-code', isOptional: true },
  { name: 'country_code', label: 'Country', autocomplete: 'country', isOptional: true },
]
/**
 * Without the return type, TypeScript would infer string[] instead of pairs.
 */
const countryChoices = countries.map(({ countryid, countryname }): [string, string] => [
  countryid,
  countryname,
])

type Typed = Partial<Record<string, string>>

/**
 * On the first visit `typed` is empty, so the country starts as the couple's. After a refused
 * POST, an emptied country is '' and stays empty, because ?? replaces only null and undefined.
 */
const form = (couple: Couple, typed: Typed, wrong: Typed) =>
  html`${formLook}
    <form method="post">
      ${questions.map((question) =>
        field({
          ...question,
          value: typed[question.name] ?? (question.name === 'country_code' ? countryOf(couple) : ''),
          wrong: wrong[question.name],
          choices: question.name === 'country_code' ? countryChoices : undefined,
          maxlength: LONGEST_ANSWER,
        }),
      )}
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
    if (!couple) return context.html(noSuchForm, 404)
    // Stands before the body is read, so that the lock holds for a POST as well as for viewing the
    // form.
    if (!isOwnPage(context, couple) && !isUnlocked(context, rsvpLock(couple)))
      return answerLocked(context, rsvpLock(couple))
    // The html tag escapes characters such as & in the names, and String turns its result into the
    // plain string that guestPage takes.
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

    const show = (typed: Typed = {}, wrong: Typed = {}) =>
      guestPage(
        couple,
        names,
        'Tell us where to send your invitation.',
        'table-4',
        form(couple, typed, wrong),
      )
    if (context.req.method === 'GET') return context.html(show())

    const fields = await fieldsOf(context)
    const text = (name: string) => (textOf(fields[name]) ?? '').slice(0, LONGEST_ANSWER)
    // Goes through the questions rather than the posted fields, so unknown fields are dropped and
    // a missing answer becomes ''.
    const typed = Object.fromEntries(questions.map(({ name }) => [name, text(name)]))
    const wrong = {
      ...(!typed.fname && { fname: 'Please enter your first name.' }),
      ...(!typed.lname && { lname: 'Please enter your last name.' }),
      ...(typed.email && !isEmailAddress(typed.email) && { email: 'Please check your e-mail address.' }),
    }
    if (Object.keys(wrong).length) return context.html(show(typed, wrong), 422)
    const guest = withKnownPlaces(typed)
    // The country is preselected, so it says nothing on its own.
    if (!guest.address1 && !guest.city && !guest.zip_code) delete guest.country_code
    // fillGaps also returns true if the guest had no gaps, so sending the same answers twice adds
    // nobody.
    if (!fillGaps(couple.guests, guest)) changeGuestList(couple.guests, 'add-new', guest)
    // After a 303 the browser continues with a GET, so reloading the thank-you page does not post
    // the answers again.
    return context.redirect(`${collectorPath(couple)}?sent`, 303)
  })

  for (const [path, scene] of Object.entries(scenes))
    app.get(path, (context) => context.redirect(`/assets/img/scenes/${scene}.svg`))
  app.get('/assets/videos/rsvp-popup-videos/posters/:name', (context) => {
    // The first digit counts from 1: “2.jpg” gives index 1, “letters”. A name without a digit
    // gives NaN, and 0 or 5 lies outside the list, so these fall back to “letters”.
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
