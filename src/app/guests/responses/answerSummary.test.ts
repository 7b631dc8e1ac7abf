import { expect, it } from 'vitest'
import type { RsvpQuestion } from '@/shell/records/guests'
import { answersToQuestion, noAnswers, questionTitle } from './answerSummary'
import { fillOf, legendOf, sectorsOf } from './donut'

const dropdown = (id: number, options: string[], question = ''): RsvpQuestion => ({
  id,
  question,
  options,
  question_type: 'MULTIPLE_CHOICE',
})
const replies = {
  attendance_question_id: 1,
  response_count: 5,
  rsvp_responses: {
    1: { 1: 'Yes', 2: '', 3: null },
    2: { 1: 'constructor', 2: 'Fish', 3: '__proto__', 4: '2', 5: 'Fish' },
  },
}

it('measures attendance against all who are invited, and rounds a half up', () => {
  expect(answersToQuestion(dropdown(1, ['Yes', 'No']), replies, 8)).toEqual({
    guestCount: 8,
    totalAnswers: 1,
    optionTitles: ['Yes', 'No'],
    optionCounts: [1, 0],
    statisticsLines: ['13%', 'Responded'],
  })
})

it('counts whole numbers first, then the choices, then whatever else was answered', () => {
  expect(answersToQuestion(dropdown(2, ['Fish', '10', 'Beef']), replies, 8)).toMatchObject({
    optionTitles: ['2', '10', 'Fish', 'Beef', 'constructor', '__proto__'],
    optionCounts: [1, 0, 2, 0, 1, 1],
    statisticsLines: ['5', 'Total'],
  })
})

it.each([
  [1, 'Will you come?', 'RSVP Status'],
  [2, 'x'.repeat(25), 'x'.repeat(25)],
  [2, 'x'.repeat(26), `${'x'.repeat(25)}...`],
])('titles question %i, "%s"', (id, prompt, title) => {
  expect(questionTitle(dropdown(id, [], prompt), replies)).toBe(title)
})

it.each([
  [10, [2, 0, 3], 'red 0 72deg, black 0 180deg, grey 0 360deg', 'A 2, C 3, No Response 5'],
  [4, [1, 3, 0], 'red 0 90deg, blue 0 360deg', 'A 1, B 3'],
  [4, [0, 0, 0], 'grey 0 360deg', 'A 0, B 0, C 0, No Response 4'],
  [0, [1, 0, 0], 'grey 0 360deg', 'A 1'],
  [1, [1, 1, 0], 'red 0 180deg, blue 0 360deg', 'A 1, B 1'],
])('draws %i guests with the answers %j', (guestCount, optionCounts, stops, legend) => {
  const totalAnswers = optionCounts.reduce((sum, count) => sum + count)
  const summary = { ...noAnswers(), guestCount, totalAnswers, optionCounts, optionTitles: ['A', 'B', 'C'] }
  const look = { colors: ['red', 'blue'], noResponseColor: 'grey' }
  expect(fillOf(sectorsOf(summary, look))).toBe(`conic-gradient(${stops})`)
  const entries = legendOf(summary, look).map(({ title, count }) => `${title} ${count}`)
  expect(entries.join(', ')).toBe(legend)
  expect(legendOf(summary, { ...look, showNoResponseCountIfZero: true }).at(-1)?.count).toBe(
    Math.max(guestCount - totalAnswers, 0),
  )
})
