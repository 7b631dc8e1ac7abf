import type { RsvpAnswerMap, RsvpQuestion } from '@/shell/records/guests'

/** The number of each answer to a dropdown question. */
export interface RsvpAnswerSummary {
  totalAnswers: number
  /** The total of the chart. */
  guestCount: number
  /** The texts in the centre of the ring. */
  statisticsLines: string[]
  optionTitles: string[]
  optionCounts: number[]
}

/** Data of the responses store. */
export interface Replies {
  rsvp_responses: RsvpAnswerMap
  attendance_question_id: number
  response_count: number
}

export const noAnswers = (): RsvpAnswerSummary => ({
  totalAnswers: 0,
  guestCount: 0,
  statisticsLines: [],
  optionTitles: [],
  optionCounts: [],
})

/** 0 means that the question is not shortened. */
export function questionTitle({ id, question }: RsvpQuestion, replies: Replies, limit = 25): string {
  if (id === replies.attendance_question_id) return 'RSVP Status'
  return limit && question.length > limit ? `${question.slice(0, limit)}...` : question
}

/** The total for the attendance question is the number of invited guests; for others, the number of responses. */
export function answersToQuestion(
  question: RsvpQuestion,
  replies: Replies,
  invited: number,
): RsvpAnswerSummary {
  const isAttendance = question.id === replies.attendance_question_id
  const guestCount = isAttendance ? invited : replies.response_count
  if (question.question_type !== 'MULTIPLE_CHOICE') return { ...noAnswers(), guestCount }

  // Without a prototype, because "constructor" can be an answer.
  const tally = Object.create(null) as Record<string, number>
  const answers = Object.values(replies.rsvp_responses[question.id] ?? {}).flatMap((answer) => answer || [])
  for (const option of question.options ?? []) tally[option] = 0
  for (const answer of answers) tally[answer] = (tally[answer] ?? 0) + 1

  const percent = invited ? Math.round((answers.length * 100) / invited) : 0
  return {
    totalAnswers: answers.length,
    guestCount,
    statisticsLines: isAttendance ? [`${percent}%`, 'Responded'] : [String(guestCount), 'Total'],
    optionTitles: Object.keys(tally),
    optionCounts: Object.values(tally),
  }
}
