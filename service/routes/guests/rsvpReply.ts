import type { RsvpAnswerMap, RsvpGuest, RsvpQuestion } from '@/shell/records/guests'
import type { Guests } from '../../records/guests'
import { attendanceAnswers } from './guestList'
import { isCalled, nameOf } from './knownGuests'

/** The fields of the form, or the error messages, by field name. */
export type Texts = Partial<Record<string, string>>

export type Member = Pick<RsvpGuest, 'id' | 'title' | 'fname' | 'lname'>

export const answerField = (guest: Member, question: RsvpQuestion) => `answer-${guest.id}-${question.id}`
export const nameField = (guest: Member, part: 'fname' | 'lname') => `${part}-${guest.id}`

/** The party of the guest with this name. Two parties can have guests of the same name: then the members of both. */
export const partyOf = ({ groups }: Guests, name = ''): RsvpGuest[] =>
  groups.filter(({ guests }) => guests.some((guest) => isCalled(guest, name))).flatMap(({ guests }) => guests)

/** A companion whom the couple does not know by name. Guests can correct the name that they have given. */
export const isCompanion = ({ companions }: Guests, guest: Member) =>
  !nameOf(guest) || companions[guest.id] === nameOf(guest)

export const declines = (answer: unknown) => Boolean(answer) && !/yes/i.test(String(answer))

/** Whether the question is only for guests who come, such as that about the meal. */
export const isForComing = ({ question_type }: RsvpQuestion) => question_type === 'MULTIPLE_CHOICE'

/**
 * The answers as the couple sees them. The meal of a guest who declines does not count; it does again if the guest
 * comes after all.
 */
export function countedAnswers(guests: Guests): RsvpAnswerMap {
  const attendance = attendanceAnswers(guests)
  const [, ...others] = guests.questions
  const uncounted = new Set(others.filter(isForComing).map(({ id }) => String(id)))
  return Object.fromEntries(
    Object.entries(guests.answers).map(([question, given]) => [
      question,
      uncounted.has(question)
        ? Object.fromEntries(Object.entries(given).filter(([guest]) => !declines(attendance[Number(guest)])))
        : given,
    ]),
  )
}

/** What the form asks this guest. Who declines can still write to the couple. */
function questionsFor({ questions, answers }: Guests, guest: Member, typed: Texts) {
  const [attendance] = questions
  const coming = attendance && (typed[answerField(guest, attendance)] || answers[attendance.id]?.[guest.id])
  return questions.flatMap((question) => {
    const isAttendance = question === attendance
    if (!isAttendance && declines(coming) && isForComing(question)) return []
    const isNeeded = isAttendance || (question.required && !declines(coming))
    return {
      question,
      answer: typed[answerField(guest, question)],
      isMissing: isNeeded && !answers[question.id]?.[guest.id],
    }
  })
}

const isValid = ({ question_type, options }: RsvpQuestion, answer: string) =>
  question_type !== 'MULTIPLE_CHOICE' || options?.includes(answer)

/**
 * Saves the answers of a party, or returns what is missing. Members without any answer stay open, and empty fields
 * leave the earlier answer as it was: the form never shows it, because anybody can enter a guest's name.
 */
export function takeReply(guests: Guests, party: RsvpGuest[], typed: Texts) {
  const replies = party
    .map((guest) => ({ guest, asked: questionsFor(guests, guest, typed) }))
    .filter(({ asked }) => asked.some(({ answer }) => answer))
  const wrong: Texts = {}
  for (const { guest, asked } of replies)
    for (const { question, answer, isMissing } of asked)
      if (answer ? !isValid(question, answer) : isMissing)
        wrong[answerField(guest, question)] = 'Please answer this question.'
  if (!replies.length || Object.keys(wrong).length) return { replies, wrong }

  for (const { guest, asked } of replies)
    for (const { question, answer } of asked)
      if (answer) (guests.answers[question.id] ??= {})[guest.id] = answer
  for (const guest of party.filter((one) => isCompanion(guests, one))) {
    guest.fname = typed[nameField(guest, 'fname')] || guest.fname
    guest.lname = typed[nameField(guest, 'lname')] || guest.lname
    guests.companions[guest.id] = nameOf(guest)
  }
  return { replies, wrong }
}
