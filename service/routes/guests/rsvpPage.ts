import { html } from 'hono/html'
import type { RsvpQuestion } from '@/shell/records/guests'
import type { Couples } from '../../couples'
import type { Couple } from '../../records/couple'
import { namesOf } from '../../records/facts'
import type { Guests } from '../../records/guests'
import { hasRsvpForm, rsvpPath } from '../../records/rsvp'
import type { ServiceApp } from '../../app'
import { fieldsOf } from '../answers'
import { backIfPublished, guestPage, noSuchForm } from '../guestPages'
import { choice, field, formLook, notice } from '../pageForm'
import { answerLocked, isOwnPage, isUnlocked, rsvpLock } from '../pagePassword'
import {
  answerField,
  isCompanion,
  isForComing,
  nameField,
  partyOf,
  takeReply,
  versionOf,
  type Member,
  type Texts,
} from './rsvpReply'

const LONGEST_ANSWER = 2000
const NO_NAME = 'Your companion'
const WELCOME = 'We hope you can be there.'
const WHO_COMES = 'Who is coming? Leave out those who answer themselves.'
const NAMESAKES = 'Several parties have a guest of this name. Please answer only for yours.'
const UNKNOWN = 'This name is not on the guest list. Please write your full name as on the invitation.'
const CLOSED = 'This form takes no replies at the moment.'
const JUST_CLOSED = 'This form takes no more replies, so nothing was saved. Please tell the couple yourself.'
const CHANGED = 'The couple has changed the questions meanwhile. Please check your answers.'

const look = html`<style>
  form { gap: 1.5rem }
  .member { gap: 1rem; padding: 1rem min(1rem, 3vw); border: 1px solid var(--site-line, #e6e2dd); border-radius: var(--field-radius) }
  .member > legend { float: left; width: 100%; margin: 0; font-size: 1.2rem }
  .attendance fieldset { gap: .5rem }
  .attendance .way { padding-block: .25rem }
  hr { width: 100%; margin: 0 }
  .hint, .sent { margin: 0; color: var(--site-muted, #656d74); text-wrap: pretty }
  .sent { display: grid; gap: .75rem; margin: 0 var(--side) 1.5rem; padding: 0; list-style: none; overflow-wrap: anywhere }
  .again { display: grid; place-items: center; margin: 0 var(--side) .75rem; background: none; color: var(--site-accent, #27749e) }
  /* Attendance opens the other questions, and the way to take a mistaken tap back. Older browsers always show them. */
  @supports selector(:has(*)) {
    .member:not(:has(.attendance :checked:not([value='']))) .more,
    .member:not(:has(.attendance [value*=yes i]:checked)) .coming,
    .attendance:not(:has(:checked)) .way:has([value='']) { display: none }
  }
</style>` // prettier-ignore

/** The first page. It tells nothing about the guest list. */
const nameForm = (typed: Texts = {}, wrong?: string) =>
  html`${formLook}
    <form method="post">
      ${field({ name: 'name', label: 'Your name, as on the invitation', value: typed.name, wrong, autocomplete: 'name' })}
      <button>Continue</button>
    </form>` // prettier-ignore

const fullName = ({ title, fname, lname }: Member) => [title, fname, lname].filter(Boolean).join(' ')

interface Filled {
  typed?: Texts
  wrong?: Texts
  isPreview?: boolean
}

function questionField(guest: Member, question: RsvpQuestion, { typed = {}, wrong = {} }: Filled) {
  const name = answerField(guest, question)
  return html`<div class="more ${isForComing(question) ? 'coming' : ''}">
    ${field({
      name,
      value: typed[name],
      wrong: wrong[name],
      label: question.required ? question.question : `${question.question} (optional)`,
      choices: question.question_type === 'MULTIPLE_CHOICE' ? (question.options ?? []) : undefined,
      maxlength: LONGEST_ANSWER,
      isOptional: true,
    })}
  </div>`
}

/** A member of the party, with answers of their own. */
function memberFields(guests: Guests, guest: Member, filled: Filled) {
  const { typed = {}, wrong = {} } = filled
  const [attendance, ...others] = guests.questions
  const namePart = (part: 'fname' | 'lname', label: string) => {
    const name = nameField(guest, part)
    return field({ name, label, value: typed[name], maxlength: 100, isOptional: true })
  }
  const name = attendance ? answerField(guest, attendance) : ''
  return html`<fieldset class="member">
    <legend>${fullName(guest) || NO_NAME}</legend>
    ${isCompanion(guests, guest) ? [namePart('fname', 'First name'), namePart('lname', 'Last name')] : ''}
    ${
      attendance &&
      html`<div class="attendance">
        ${choice({
          name,
          legend: attendance.question,
          value: typed[name],
          wrong: wrong[name],
          ways: [
            ...(attendance.options ?? []).map((value) => ({ value, label: value })),
            { value: '', label: 'No answer for now' },
          ],
          isOptional: true,
        })}
      </div>`
    }
    ${others.map((question) => questionField(guest, question, filled))}
  </fieldset>`
}

const isOtherParty = (one: Member, other?: Member) => one.guest_group_id !== other?.guest_group_id

function invitationOf(party: Member[]): string {
  if (party.some((guest) => isOtherParty(guest, party[0]))) return NAMESAKES
  return party.length > 1 ? WHO_COMES : WELCOME
}

const partyForm = (guests: Guests, party: Member[], filled: Filled, ...notices: string[]) =>
  html`${formLook}${look}
    <form method="post">
      ${notice(...notices)}
      ${party.map((guest, index) => [
        index > 0 && isOtherParty(guest, party[index - 1]) && html`<hr />`,
        memberFields(guests, guest, filled),
      ])}
      <p class="hint">Have you answered before? What you leave blank stays as it was.</p>
      <input type="hidden" name="name" value="${filled.typed?.name ?? ''}" />
      <button name="reply" value="${versionOf(guests)}" ${filled.isPreview ? 'disabled' : ''}>
        Send RSVP
      </button>
    </form>`

/** Anybody can open the preview, so it shows no guest of the list. */
const previewParty: Member[] = [{ id: 0, guest_group_id: 0, title: null, fname: 'Your', lname: 'Friend' }]

const rsvpPage = (couple: Couple, text: string, content: unknown = backIfPublished(couple)) =>
  guestPage(couple, String(html`RSVP for ${namesOf(couple)}`), text, 'table-rsvp', content)

type Reply = ReturnType<typeof takeReply>['replies'][number]

const sentAnswers = ({ guest, asked }: Reply) =>
  html`<li>
    <b>${fullName(guest) || NO_NAME}</b><br />
    ${asked.flatMap(({ answer }) => answer || []).join(' · ')}
  </li>`

/** The RSVP form for guests. Their responses lock the questions. */
export function rsvpPageRoutes(app: ServiceApp, couples: Couples): void {
  app.on(['GET', 'POST'], '/rsvp/:couple', async (context) => {
    const name = context.req.param('couple') ?? ''
    const couple = couples.find(({ isClosed }, one) => !isClosed && hasRsvpForm(one, name))
    if (!couple) return context.html(noSuchForm, 404)
    if (!isOwnPage(context, couple) && !isUnlocked(context, rsvpLock(couple)))
      return answerLocked(context, rsvpLock(couple))
    const { guests } = couple
    const isReading = context.req.method === 'GET'
    if (isReading && context.req.query('preview'))
      return context.html(
        rsvpPage(
          couple,
          'A preview of what your guests will see, once they have given their name.',
          partyForm(guests, previewParty, { isPreview: true }),
        ),
      )
    if (!rsvpPath(couple)) return context.html(rsvpPage(couple, isReading ? CLOSED : JUST_CLOSED))
    if (isReading) return context.html(rsvpPage(couple, WELCOME, nameForm()))

    const typed: Texts = Object.fromEntries(
      Object.entries(await fieldsOf(context)).map(([field, value]) => [
        field,
        String(value).trim().slice(0, LONGEST_ANSWER),
      ]),
    )
    const party = partyOf(guests, typed.name)
    const invitation = invitationOf(party)
    if (!party.length) return context.html(rsvpPage(couple, 'Who are you?', nameForm(typed, UNKNOWN)), 422)
    const notices = typed.reply ? [CHANGED] : []
    if (typed.reply !== versionOf(guests))
      return context.html(rsvpPage(couple, invitation, partyForm(guests, party, { typed }, ...notices)))

    const { replies, wrong } = takeReply(guests, party, typed)
    if (replies.length && !Object.keys(wrong).length)
      return context.html(
        rsvpPage(
          couple,
          'Thank you! Your reply has been sent.',
          html`${formLook}${look}
            <ul class="sent">
              ${replies.map(sentAnswers)}
            </ul>
            <a class="again" href="">Change or Add an Answer</a>
            ${backIfPublished(couple)}`,
        ),
      )
    const missing = replies.length ? 'Something is missing below.' : 'Please answer for at least one guest.'
    return context.html(
      rsvpPage(couple, invitation, partyForm(guests, party, { typed, wrong }, missing)),
      422,
    )
  })
}
