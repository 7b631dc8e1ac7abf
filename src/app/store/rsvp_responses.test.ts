import { expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { WrongAnswerError } from '@/shell/guards/shape'
import { useRsvpResponsesStore } from './rsvp_responses'

const answering = (...replies: unknown[]) => signIn(() => Response.json({ data: replies.shift() }))

it('knows who has answered, who comes, and which parties have answered', async () => {
  const group = { gr_3: 1, gr_4: '0' }
  answering({
    rsvp_responses: { 5: { 1: 'YES, both', 2: 'Sorry, no', 3: '', 4: null, 0: 'Yes' }, group },
    attendance_question_id: 5,
    response_count: 2,
  })
  const responses = useRsvpResponsesStore()
  await responses.load()
  const ids = [1, 2, 3, 4, 9, 0]
  expect(ids.filter(responses.hasRespondedToRsvp)).toEqual([1, 2])
  expect(ids.filter(responses.isAttending)).toEqual([1])
  expect([3, 4, 0].filter(responses.hasGroupResponded)).toEqual([3])
  expect([responses.answerFor(5, 2), responses.answerFor(6, 2), responses.answerFor(5, 4)]).toEqual([
    'Sorry, no',
    '',
    '',
  ])
  expect(responses.rsvp_responses).not.toHaveProperty('group')
})

it('keeps the answers after a malformed response, and treats an empty list as no answers', async () => {
  const answers = { 5: { 1: 'Yes' } }
  answering(
    { rsvp_responses: answers },
    { response_count: 7 },
    { rsvp_responses: { 5: { 1: { error: 'no' } } } },
    { rsvp_responses: [] },
  )
  const responses = useRsvpResponsesStore()
  await responses.load()
  await responses.load()
  await expect(responses.load()).rejects.toBeInstanceOf(WrongAnswerError)
  expect([responses.rsvp_responses, responses.response_count]).toEqual([answers, 7])
  await responses.load()
  expect(responses.rsvp_responses).toEqual({})
})

it('updates the numbers after a party’s responses were deleted', async () => {
  signIn()
  const responses = useRsvpResponsesStore()
  await responses.load()
  const counted = responses.response_count
  await responses.deleteGroupResponses([1001])
  expect([responses.hasGroupResponded(301), responses.hasRespondedToRsvp(1002)]).toEqual([false, false])
  await vi.waitFor(() => expect(responses.response_count).toBe(counted - 4))
})
