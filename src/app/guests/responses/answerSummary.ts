import type { RsvpAnswerMap, RsvpQuestion } from '@/shell/records/guests'

/** The answers to a dropdown question, counted. */
export interface RsvpAnswerSummary {
  totalAnswers: number
  /** The whole circle. */
  guestCount: number
  /** Stand in the middle of the ring. */
  statisticsLines: string[]
  optionTitles: string[]
  optionCounts: number[]
}

/** What the responses store knows. */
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

/** A limit of 0 leaves the prompt whole. */
export function questionTitle({ id, question }: RsvpQuestion, replies: Replies, limit = 25): string {
  if (id === replies.attendance_question_id) return 'RSVP Status'
  return limit && question.length > limit ? `${question.slice(0, limit)}...` : question
}

/** Attendance is measured against all who are invited, any other question against those who have replied. */
export function answersToQuestion(
  question: RsvpQuestion,
  replies: Replies,
  invited: number,
): RsvpAnswerSummary {
  const isAttendance = question.id === replies.attendance_question_id
  const guestCount = isAttendance ? invited : replies.response_count
  if (question.question_type !== 'MULTIPLE_CHOICE') return { ...noAnswers(), guestCount }

  // Without a prototype "constructor" is an answer like any other; whole numbers come first, as in any object.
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
