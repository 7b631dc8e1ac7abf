import { createHash } from 'node:crypto'
import type { RsvpAnswerMap, RsvpGuest, RsvpGuestGroup, RsvpQuestion } from '@/shell/records/guests'
import type { Guests } from '../../records/guests'
import { attendanceAnswers } from './guestList'
import { isFullName, isPlaceholder, isSameName, nameOf } from './knownGuests'

/** The fields of the form, or the error messages, by field name. */
export type Texts = Partial<Record<string, string>>

export type Member = Pick<RsvpGuest, 'id' | 'guest_group_id' | 'title' | 'fname' | 'lname'>

export const answerField = (guest: Member, question: RsvpQuestion) => `answer-${guest.id}-${question.id}`
export const nameField = (guest: Member, part: 'fname' | 'lname') => `${part}-${guest.id}`

/** Changes with the questions: the couple can edit them while a guest fills in the form. */
export const versionOf = ({ questions }: Guests) =>
  createHash('sha256').update(JSON.stringify(questions)).digest('hex')

/** Guests who are listed without a surname, such as children, are also found with one of their party. */
function namesIn(party: RsvpGuest[], { fname, lname }: RsvpGuest): string[] {
  const surnames = fname && !lname ? party.map((one) => one.lname) : []
  return [lname, ...surnames].map((surname) => [fname, surname].filter(Boolean).join(' '))
}

/**
 * The party of the guest with this name. Two parties can have guests of the same name: then the members of both, unless
 * it is only a first name, which strangers could guess. Companions are also found by the names that they had before.
 */
export function partyOf({ groups, companions }: Guests, name = ''): RsvpGuest[] {
  const matches = ({ guests }: RsvpGuestGroup) =>
    guests
      .flatMap((guest) => [...namesIn(guests, guest), ...(companions[guest.id] ?? [])])
      .filter((one) => isSameName(one, name))
  const parties = groups.filter((group) => matches(group).length > 0)
  const isNamed = (group: RsvpGuestGroup) => isFullName(name) && matches(group).some(isFullName)
  return (parties.length === 1 ? parties : parties.filter(isNamed)).flatMap(({ guests }) => guests)
}

/** A companion whom the couple does not know by name. Guests can correct the name that they have given. */
export const isCompanion = ({ companions }: Guests, guest: Member) =>
  isPlaceholder(nameOf(guest)) || companions[guest.id]?.at(-1) === nameOf(guest)

const declines = (answer: unknown) => Boolean(answer) && !/yes/i.test(String(answer))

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

const nameTyped = (guest: Member, typed: Texts) => ({
  fname: typed[nameField(guest, 'fname')],
  lname: typed[nameField(guest, 'lname')],
})

/** A part that is left blank stays as it was, but nothing of "Plus One" does. */
function rename(
  { companions }: Guests,
  guest: RsvpGuest,
  { fname, lname }: ReturnType<typeof nameTyped>,
): void {
  const known = isPlaceholder(nameOf(guest)) ? { fname: null, lname: null } : guest
  Object.assign(guest, { fname: fname || known.fname, lname: lname || known.lname })
  const name = nameOf(guest)
  companions[guest.id] = [...(companions[guest.id] ?? []).filter((earlier) => earlier !== name), name]
}

/**
 * Saves the answers of a party, or returns what is missing. Members without any answer stay open, and empty fields
 * leave the earlier answer as it was: the form never shows it, because anybody can enter a guest's name.
 */
export function takeReply(guests: Guests, party: RsvpGuest[], typed: Texts) {
  const [attendance] = guests.questions
  const replies = party
    .map((guest) => {
      // The other answers are hidden after "No answer for now", but can have been filled in before.
      const isOpen = attendance && typed[answerField(guest, attendance)] === ''
      const asked = isOpen ? [] : questionsFor(guests, guest, typed)
      const isRenamed = isCompanion(guests, guest) && Object.values(nameTyped(guest, typed)).some(Boolean)
      return { guest, isRenamed, asked: asked.some(({ answer }) => answer) ? asked : [] }
    })
    .filter(({ asked, isRenamed }) => asked.length || isRenamed)
  const wrong: Texts = {}
  for (const { guest, asked } of replies)
    for (const { question, answer, isMissing } of asked)
      if (answer ? !isValid(question, answer) : isMissing)
        wrong[answerField(guest, question)] = 'Please answer this question.'
  if (Object.keys(wrong).length) return { replies, wrong }

  for (const { guest, asked, isRenamed } of replies) {
    for (const { question, answer } of asked)
      if (answer) (guests.answers[question.id] ??= {})[guest.id] = answer
    if (isRenamed) rename(guests, guest, nameTyped(guest, typed))
  }
  return { replies, wrong }
}
