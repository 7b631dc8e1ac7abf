import { attendanceAnswers, deleteAnswers, hasAnswered, idsOf } from './guestList'
import { countedAnswers } from './rsvpReply'
import { startingForm, STAYS, type Guests } from '../../records/guests'
import { rsvpFormPath } from '../../records/rsvp'
import type { ServiceApp } from '../../app'
import { catalogue, fieldsOf } from '../answers'

const answered = (guests: Guests) => Object.values(attendanceAnswers(guests)).filter(Boolean).length

const answersReply = (guests: Guests) => ({
  rsvp_responses: {
    ...countedAnswers(guests),
    group: Object.fromEntries(guests.groups.map((group) => [`gr_${group.id}`, hasAnswered(guests, group)])),
  },
})

function responseRoutes(app: ServiceApp): void {
  catalogue(app, 'rsvp-responses/list', ({ guests }) => ({
    ...answersReply(guests),
    attendance_question_id: guests.questions[0]?.id ?? 0,
    meal_question_id: guests.questions[1]?.question.includes('meal') ? guests.questions[1].id : 0,
    response_count: answered(guests),
  }))

  app.post('/users/resources/rsvp-responses/delete-for-guests', async (context) => {
    const { guests } = context.var.couple
    const attendance = attendanceAnswers(guests)
    const ids = idsOf((await fieldsOf(context)).guest_ids).filter((id) => attendance[id])
    deleteAnswers(guests, ids)
    for (const id of ids) attendance[id] = STAYS
    return context.json({ data: answersReply(guests) })
  })
  app.post('/users/resources/rsvp-responses/delete-for-groups', async (context) => {
    const { guests } = context.var.couple
    const ids = idsOf((await fieldsOf(context)).guest_ids)
    const parties = guests.groups.filter((group) => group.guests.some(({ id }) => ids.includes(id)))
    deleteAnswers(
      guests,
      parties.flatMap((group) => group.guests.map(({ id }) => id)),
    )
    return context.json({ data: answersReply(guests) })
  })
}

/** The changes of the RSVP form. All are rejected once it has responses. */
const formChanges: Record<string, (guests: Guests, fields: Record<string, unknown>) => void> = {
  'start-new'(guests) {
    if (!guests.questions.length) guests.questions = startingForm()
  },
  'add-update-question'({ questions }, fields) {
    const known = questions.find(({ id }) => id === Number(fields.question_id))
    const question = known ?? { id: Math.max(0, ...questions.map(({ id }) => id)) + 1 }
    const kinds = ['MULTIPLE_CHOICE', known?.question_type] as const
    const kind = kinds.find((one) => one === fields.question_type) ?? 'FREE_ANSWER'
    const required = 'question_required' in fields ? Boolean(fields.question_required) : known?.required
    const saved = Object.assign(question, {
      question: String(fields.question_text ?? ''),
      question_type: kind,
      options:
        kind !== 'FREE_ANSWER' && Array.isArray(fields.question_options)
          ? fields.question_options.map(String)
          : undefined,
      required,
    })
    if (!known) questions.push(saved)
  },
  'delete-question'(guests, fields) {
    guests.questions = guests.questions.filter(
      ({ id, locked }) => locked || id !== Number(fields.question_id),
    )
  },
}

function formRoutes(app: ServiceApp): void {
  catalogue(app, 'rsvp-questions/get-questions', (couple) => ({
    rsvp_questions: couple.guests.questions,
    form_locked: answered(couple.guests) > 0,
    rsvp_preview_url: `${rsvpFormPath(couple)}?preview=1`,
  }))
  for (const [path, change] of Object.entries(formChanges)) {
    app.post(`/users/resources/rsvp-questions/${path}`, async (context) => {
      const { guests } = context.var.couple
      if (answered(guests) > 0) return context.json({ data: { form_locked: true } })
      change(guests, await fieldsOf(context))
      return context.json({ data: { rsvp_questions: guests.questions, form_locked: false } })
    })
  }
}

const settingChanges: Record<
  string,
  (settings: Guests['settings'], fields: Record<string, unknown>) => void
> = {
  'dont-show-suggestions': (settings) => void (settings.show_suggestions = false),
  'dont-show-help': (settings) => void (settings.show_help = false),
  'rsvp-form-enabled': (settings, fields) => void (settings.rsvp_form_enabled = Boolean(fields.rsvp_enabled)),
  'set-deadline': (settings, { deadline }) =>
    void (settings.deadline_date = deadline ? String(deadline) : null),
  'update-password': (settings, { password }) =>
    void (settings.rsvp_password = password ? String(password) : null),
  'show-rsvp-on-site': (settings, fields) => void (settings.show_link_on_site = Boolean(fields.show_on_site)),
}

function settingRoutes(app: ServiceApp): void {
  catalogue(app, 'rsvp-settings/get-settings', ({ guests }) => ({ rsvp_settings: guests.settings }))
  for (const [path, change] of Object.entries(settingChanges)) {
    app.post(`/users/resources/rsvp-settings/${path}`, async (context) => {
      change(context.var.couple.guests.settings, await fieldsOf(context))
      return context.json({ data: {} })
    })
  }
}

export function rsvpRoutes(app: ServiceApp): void {
  responseRoutes(app)
  formRoutes(app)
  settingRoutes(app)
}
