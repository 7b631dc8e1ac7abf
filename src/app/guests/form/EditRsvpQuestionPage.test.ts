/*
 * Drives the question editor from opening it to the save, for new and stored questions. Most tests
 * visit the form page first, so that the questions are loaded before the editor needs one. Results
 * are read from the requests to add-update-question, from the questions in guests, and from the
 * page reached. Where no question is expected, confirm declines, so an unexpected one would keep
 * the editor open and the test from arriving.
 */
import { screen, waitFor } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { expect, it, vi } from 'vitest'
import { openGuests, press, refusing } from '@tests/support/areas/guestList'
import { useRsvpQuestionsStore } from '../../store/rsvp_questions'

const FORM = '/guest/rsvp-form'

/** The editor is reached from the form, which has loaded the questions. */
async function open(path: string, setting: Partial<Parameters<typeof openGuests>[1]> = {}) {
  const app = await openGuests(FORM, { parties: [['Ada Reed']], ...setting })
  await screen.findByText('Guest View')
  await app.router.push(`${FORM}/${path}`)
  return { ...app, saved: () => app.sent('add-update-question') }
}
const field = (label: string) => screen.findByLabelText<HTMLInputElement>(label)
const type = async (label: string, text: string) => userEvent.type(await field(label), text)

it('checks a new dropdown, holds it to five choices, and sends it trimmed', async () => {
  const { saved, arrivesAt } = await open('add-question')
  await type('Question Prompt*', ' Bus? ')
  await type('Answer Choice 1', 'Early ')
  // A new question begins with two empty choices, so three more reach MAX_CHOICES, which is 5.
  for (let added = 0; added < 3; added++) await press('+ Add Choice')
  screen.getByText('Max Choice Limit Reached')
  // Typed without a click, so the text relies on the focus being in the fifth choice. Choices 2 to
  // 4 stay empty, hence three messages.
  await userEvent.keyboard('Late')
  await press('Save')
  expect(await screen.findAllByText('Please enter Answer Choice')).toHaveLength(3)
  expect(document.activeElement).toBe(await field('Answer Choice 2'))

  await userEvent.keyboard('None')
  // The choices are now Early, None, two empty ones and Late. The first button found has to belong
  // to the third choice, or Early or None would be lost.
  for (let removed = 0; removed < 2; removed++)
    await userEvent.click(screen.getAllByText('Remove Choice')[0]!)
  await press('Save')
  await arrivesAt(FORM)
  expect(saved()).toMatchObject([
    {
      question_type: 'MULTIPLE_CHOICE',
      question_text: 'Bus?',
      question_required: false,
      question_options: ['Early', 'None', 'Late'],
    },
  ])
})

it('starts the form before it adds a question to none, so that the one about attendance stays the first', async () => {
  const { guests, arrivesAt } = await openGuests(`${FORM}/add-question`, {
    parties: [['Ada Reed']],
    change: (couple) => void (couple.questions = []),
  })
  await press('Short text response')
  await type('Question Prompt*', 'Song?')
  await press('Save')
  await arrivesAt(FORM)
  expect(guests.questions[0]?.question).toContain('attendance')
  expect(guests.questions.at(-1)?.question).toBe('Song?')
})

it('keeps a short text question through a failure, and sends no choices with it', async () => {
  const { saved } = await open('add-question', { answer: refusing('add-update-question') })
  // The two empty choices stay in the form values, but choicesOf returns undefined for
  // FREE_ANSWER, so checkQuestion does not object to them.
  await press('Short text response')
  await type('Question Prompt*', 'Song?')
  await press('Mark as required')
  await press('Save')
  await screen.findByText('An error occurred, please try again!')
  expect((await field('Question Prompt*')).value).toBe('Song?')
  expect(saved()).toMatchObject([
    { question_type: 'FREE_ANSWER', question_text: 'Song?', question_required: true },
  ])
})

it('treats a new order of the choices as a change', async () => {
  // Declining keeps the editor open with the new order, so Save can still be pressed after Back.
  const ask = vi.fn(() => false)
  vi.stubGlobal('confirm', ask)
  const { guests, arrivesAt } = await open('edit-question/2')
  expect((await field('Question Prompt*')).disabled).toBe(true)
  ;(await field('Move choice 1')).focus()
  // The keys go to whatever has the focus, so it has to travel with the choice. Fish begins at the
  // top: up changes nothing, then down twice gives Beef, Fish, Vegetarian and Beef, Vegetarian,
  // Fish.
  await userEvent.keyboard('{ArrowUp}{ArrowDown}{ArrowDown}')
  screen.getByText('Moved to position 3 of 3')
  await press('Back')
  await waitFor(() => expect(ask).toHaveBeenCalledOnce())
  await press('Save')
  await arrivesAt(FORM)
  expect(guests.questions[1]?.options).toEqual(['Beef', 'Vegetarian', 'Fish'])
})

it('lets only the prompt of the attendance question change, and cancels without asking', async () => {
  vi.stubGlobal('confirm', () => false)
  const { arrivesAt } = await open('edit-question/1')
  for (const label of ['Short text response', 'Answer Choice 1', 'Mark as required'])
    expect((await field(label)).disabled).toBe(true)
  expect(screen.queryByText('+ Add Choice')).toBeNull()
  await type('Question Prompt*', '!')
  await press('Cancel')
  await arrivesAt(FORM)
})

// Apart from the prompt, the question has to stay as stored: the space in “Bus ”, a kind that the
// app does not know, and seven choices, which checkQuestion accepts because its limit is the
// larger of 5 and the stored 7.
it.each([
  ['MULTIPLE_CHOICE', ['Bus '], true],
  ['CHECKBOX', ['Bus', 'Car'], true],
  ['multiple choice', ['A', 'B', 'C', 'D', 'E', 'F', 'G'], undefined],
  ['SLIDER', undefined, undefined],
])('changes only the text of a question of the kind %s', async (kind, options, required) => {
  const stored = { id: 3, question: 'How?', question_type: kind as 'FREE_ANSWER', options, required }
  const { guests, arrivesAt } = await open('edit-question/3', {
    // A copy, so that a save that changes the question in place cannot change the expected value
    // as well.
    change: ({ questions }) => (questions[2] = { ...stored }),
  })
  await type('Question Prompt*', '?')
  await press('Save')
  await arrivesAt(FORM)
  expect(guests.questions[2]).toEqual({ ...stored, question: 'How??' })
})

it('gives a question that becomes a dropdown two choices, and saves them once', async () => {
  const { guests, arrivesAt } = await open('edit-question/3', {
    // An empty stored list gives the form no choices, unlike a new question, so the two have to
    // appear with the switch to a dropdown.
    change: ({ questions }) => (questions[2]!.options = []),
  })
  await press('Dropdown')
  expect(await screen.findAllByPlaceholderText('Answer Choice')).toHaveLength(2)
  await type('Answer Choice 1', 'Early')
  await type('Answer Choice 2', 'Late')
  await press('Save')
  await arrivesAt(FORM)
  expect(guests.questions[2]?.options).toEqual(['Early', 'Late'])
})

it('returns to the form from an unknown question, and when a reply has locked it', async () => {
  const alert = vi.fn()
  vi.stubGlobal('alert', alert)
  vi.stubGlobal('confirm', () => false)
  const { router, answers, arrivesAt } = await open('edit-question/99')
  await arrivesAt(FORM)
  await screen.findByText('This question is no longer on your form.')
  await router.push(`${FORM}/edit-question/3`)
  await type('Question Prompt*', '!')
  // The reply comes after the editor has loaded, so the app learns of it from the refused save. It
  // then has to leave without asking, despite the unsaved “!”.
  answers([1])
  await press('Save')
  await arrivesAt(FORM)
  expect(alert).toHaveBeenCalledExactlyOnceWith(
    'An answer submited from one guest, editing the form is locked!',
  )
})

it('leaves the couple where it has gone when the save ends late', async () => {
  vi.stubGlobal('confirm', () => true)
  let release = () => {}
  const held = new Promise<Response>(
    (resolve) => (release = () => resolve(Response.json({ data: { rsvp_questions: [] } }))),
  )
  const { router } = await open('edit-question/3', {
    answer: ({ url }) => (url.endsWith('add-update-question') ? held : undefined),
  })
  await type('Question Prompt*', '!')
  await press('Save')
  await router.push('/guest/rsvp-settings')
  const push = vi.spyOn(router, 'push')
  release()
  // The empty list in the late reply turns hasActiveForm off. Without this wait, the missing push
  // could just mean that the reply had not been handled yet.
  await waitFor(() => expect(useRsvpQuestionsStore().hasActiveForm).toBe(false))
  await screen.findByRole('switch')
  expect(push).not.toHaveBeenCalled()
})
