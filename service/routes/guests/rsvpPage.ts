import { html } from 'hono/html'
import type { RsvpQuestion } from '@/shell/records/guests'
import type { Couples } from '../../couples'
import type { Couple } from '../../records/couple'
import { firstNames } from '../../records/facts'
import type { Guests } from '../../records/guests'
import { rsvpFormPath, rsvpPath } from '../../records/rsvp'
import type { ServiceApp } from '../../app'
import { fieldsOf } from '../answers'
import { page } from '../publicPages'

export const formLook = html`<style>
  form { display: grid; gap: 1rem; margin: 0 1.5rem; text-align: left }
  label { font-weight: 600 }
  input, select { box-sizing: border-box; width: 100%; min-height: 46px; margin-top: .25rem; padding: 0 .75rem;
    border: 1px solid #d0cbc4; border-radius: 10px; background: #fff; color: inherit; font: inherit; font-weight: 400 }
  button:disabled { opacity: .5; cursor: default }
</style>` // prettier-ignore

function field({ id, question, question_type, options, required }: RsvpQuestion) {
  const attributes = html`name="answer-${id}" ${required ? 'required' : ''}`
  const choices = ['', ...(options ?? [])].map((text) => html`<option value="${text}">${text}</option>`)
  const control =
    question_type === 'MULTIPLE_CHOICE'
      ? html`<select ${attributes}>${choices}</select>`
      : html`<input ${attributes} />` // prettier-ignore
  return html`<label>${question}${control}</label>`
}

function form({ questions, settings }: Guests, isPreview: boolean) {
  const password = html`<label>Password<input name="password" type="password" required /></label>`
  return html`${formLook}
    <form method="post">
      <label>Your name, as on the invitation<input name="name" autocomplete="name" required /></label>
      ${settings.rsvp_password ? password : ''} ${questions.map(field)}
      <button ${isPreview ? 'disabled' : ''}>Send RSVP</button>
    </form>`
}

/** Says what is wrong with a guest's reply, or keeps it. */
function takeReply({ groups, questions, settings, answers }: Guests, fields: Record<string, unknown>) {
  const text = (name: string) => String(fields[name] ?? '').trim()
  const guest = groups
    .flatMap(({ guests }) => guests)
    .find(({ fname, lname }) => `${fname} ${lname}`.toLowerCase() === text('name').toLowerCase())
  if (settings.rsvp_password && text('password') !== settings.rsvp_password)
    return 'That is not the password.'
  if (!guest) return 'This name is not on the guest list.'
  if (questions.some(({ id, required }) => required && !text(`answer-${id}`))) return 'An answer is missing.'
  // A party replies as one: whoever has said nothing yet comes or stays with this guest.
  const attendance = questions[0]?.id ?? 0
  for (const { id } of groups.find(({ id }) => id === guest.guest_group_id)?.guests ?? [])
    (answers[attendance] ??= {})[id] ??= text(`answer-${attendance}`)
  for (const { id } of questions) (answers[id] ??= {})[guest.id] = text(`answer-${id}`) || null
  return undefined
}

const rsvpPage = (couple: Couple, text: string, content: unknown = '') =>
  page(String(html`RSVP for ${firstNames(couple).join(' & ')}`), text, 'table-rsvp', String(content))

/** The form as guests see it. What they send arrives among the couple's responses, and locks the questions. */
export function rsvpPageRoutes(app: ServiceApp, couples: Couples): void {
  app.on(['GET', 'POST'], '/rsvp/:couple', async (context) => {
    const couple = couples.find((_, one) => rsvpFormPath(one) === context.req.path)
    if (!couple) return context.notFound()
    const { guests } = couple
    const isReading = context.req.method === 'GET'
    if (isReading && context.req.query('preview'))
      return context.html(rsvpPage(couple, 'A preview of what your guests will see.', form(guests, true)))
    if (!rsvpPath(couple)) return context.html(rsvpPage(couple, 'This form takes no replies at the moment.'))
    if (isReading) return context.html(rsvpPage(couple, 'We hope you can be there.', form(guests, false)))

    const fault = takeReply(guests, await fieldsOf(context))
    if (fault) return context.html(rsvpPage(couple, fault, form(guests, false)), 422)
    return context.html(rsvpPage(couple, 'Thank you! Your reply has been sent.'))
  })
}
