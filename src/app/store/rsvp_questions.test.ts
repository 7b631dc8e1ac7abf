import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { FormLockedError, useRsvpQuestionsStore } from './rsvp_questions'

it('knows its first question and its meal question', () => {
  const form = useRsvpQuestionsStore()
  const ask = (id: number, question: string) => ({ id, question, question_type: 'FREE_ANSWER' as const })
  form.rsvp_questions = [ask(7, 'Which meal?')]
  expect([form.isFirstQuestion(7), form.isMealQuestion(7)]).toEqual([true, false])
  form.rsvp_questions = [ask(7, 'Coming?'), ask(8, 'Which meal?')]
  expect([8, 7, undefined].map(form.isMealQuestion)).toEqual([true, false, false])
  form.rsvp_questions = [ask(7, 'Coming?'), ask(8, 'Meal')]
  expect(form.isMealQuestion(8)).toBe(false)
  expect(form.getQuestionById('8')?.question).toBe('Meal')
})

it('is locked once answers have come in, and can be edited when they are gone', async () => {
  const { service } = signIn()
  const { guests } = service.couple
  const { answers } = guests
  const form = useRsvpQuestionsStore()
  guests.answers = {}
  await form.load()
  const questions = form.rsvp_questions.length

  guests.answers = answers
  await expect(form.deleteRsvpQuestion(3)).rejects.toBeInstanceOf(FormLockedError)
  expect([form.is_rsvp_form_locked, form.rsvp_questions.length]).toEqual([true, questions])

  guests.answers = {}
  await form.load()
  expect(form.is_rsvp_form_locked).toBe(false)
  await form.deleteRsvpQuestion(3)
  expect(form.rsvp_questions).toHaveLength(questions - 1)
})

it('starts a form for a couple that has none', async () => {
  signIn(undefined, 'new')
  const form = useRsvpQuestionsStore()
  await form.load()
  expect(form.hasActiveForm).toBe(false)
  await form.startNewRsvpForm()
  await form.saveOrUpdateQuestion({ question_type: 'FREE_ANSWER', question_text: 'Any song?' })
  expect(form.rsvp_questions.at(-1)?.question).toBe('Any song?')
})

it('treats a new question as saved if its response got lost but the form contains it', async () => {
  const { service } = signIn((request): Promise<Response> | undefined =>
    request.method === 'POST'
      ? service.fetch(request).then(() => new Response(null, { status: 504 }))
      : undefined,
  )
  service.couple.guests.answers = {}
  const form = useRsvpQuestionsStore()
  await form.load()
  await form.saveOrUpdateQuestion({ question_type: 'FREE_ANSWER', question_text: 'Any song?' })
  expect(form.rsvp_questions.filter(({ question }) => question === 'Any song?')).toHaveLength(1)
})
