import { html } from 'hono/html'
import type { Couples } from '../../couples'
import type { Couple } from '../../records/couple'
import { namesOf } from '../../records/facts'
import type { Guests } from '../../records/guests'
import { rsvpFormPath, rsvpPath } from '../../records/rsvp'
import type { ServiceApp } from '../../app'
import { fieldsOf } from '../answers'
import { backIfPublished, guestPage } from '../guestPages'
import { field, formLook } from '../pageForm'
import { answerLocked, isOwnPage, isUnlocked, rsvpLock } from '../pagePassword'
import { nameOf, plainName } from './knownGuests'

type Texts = Record<string, string>

const LONGEST_ANSWER = 2000

const answerTo = (question: number) => `answer-${question}`

/** `wrong` has the error messages by field name. The typed values are kept. */
function form({ questions }: Guests, { typed = {}, wrong = {}, isPreview = false }) {
  const text = (name: string) => ({ name, value: (typed as Texts)[name], wrong: (wrong as Texts)[name] })
  return html`${formLook}
    <form method="post">
      ${field({ ...text('name'), label: 'Your name, as on the invitation', autocomplete: 'name' })}
      ${questions.map(({ id, question, question_type, options, required }) =>
        field({
          ...text(answerTo(id)),
          label: question,
          choices: question_type === 'MULTIPLE_CHOICE' ? (options ?? []) : undefined,
          maxlength: LONGEST_ANSWER,
          isOptional: !required,
        }),
      )}
      <button ${isPreview ? 'disabled' : ''}>Send RSVP</button>
    </form>`
}

/** Returns the validation errors of a guest's response, or saves it. */
function takeReply({ groups, questions, answers }: Guests, typed: Texts): Texts {
  const name = plainName(typed.name ?? '')
  const party =
    groups.find(({ guests }) => guests.some((guest) => name && nameOf(guest) === name))?.guests ?? []
  const guest = party.find((one) => nameOf(one) === name)
  const wrong = Object.fromEntries(
    questions
      .filter(({ id, required }) => required && !typed[answerTo(id)])
      .map(({ id }) => [answerTo(id), 'Please answer this question.']),
  )
  if (!guest) wrong.name = 'This name is not on the guest list. Please write it as on your invitation.'
  if (!guest || Object.keys(wrong).length) return wrong

  // Other members of the party who have not responded yet get the same answer about attendance. So do guests without
  // a name, who cannot respond themselves, if the response of the only named guest changes.
  const attendance = questions[0]?.id ?? 0
  const given = (answers[attendance] ??= {})
  const earlier = given[guest.id]
  const isOnlyName = party.every((one) => one === guest || !nameOf(one))
  for (const { id } of party)
    if (!given[id] || (isOnlyName && given[id] === earlier)) given[id] = typed[answerTo(attendance)] ?? ''
  for (const { id } of questions) (answers[id] ??= {})[guest.id] = typed[answerTo(id)] || null
  return {}
}

const rsvpPage = (couple: Couple, text: string, content: unknown = backIfPublished(couple)) =>
  guestPage(couple, String(html`RSVP for ${namesOf(couple)}`), text, 'table-rsvp', content)

/** The RSVP form for guests. Their responses lock the questions. */
export function rsvpPageRoutes(app: ServiceApp, couples: Couples): void {
  app.on(['GET', 'POST'], '/rsvp/:couple', async (context) => {
    const couple = couples.find(({ isClosed }, one) => !isClosed && rsvpFormPath(one) === context.req.path)
    if (!couple) return context.notFound()
    if (!isOwnPage(context, couple) && !isUnlocked(context, rsvpLock(couple)))
      return answerLocked(context, rsvpLock(couple))
    const { guests } = couple
    const isReading = context.req.method === 'GET'
    if (isReading && context.req.query('preview'))
      return context.html(
        rsvpPage(couple, 'A preview of what your guests will see.', form(guests, { isPreview: true })),
      )
    if (!rsvpPath(couple)) return context.html(rsvpPage(couple, 'This form takes no replies at the moment.'))
    if (isReading) return context.html(rsvpPage(couple, 'We hope you can be there.', form(guests, {})))

    const typed = Object.fromEntries(
      Object.entries(await fieldsOf(context)).map(([name, value]) => [
        name,
        String(value).trim().slice(0, LONGEST_ANSWER),
      ]),
    )
    const wrong = takeReply(guests, typed)
    return Object.keys(wrong).length
      ? context.html(rsvpPage(couple, 'Something is missing below.', form(guests, { typed, wrong })), 422)
      : context.html(rsvpPage(couple, 'Thank you! Your reply has been sent.'))
  })
}
