import { dateFormat, dateWeekday, today, type Day } from '@/shell/days'

/** The stored deadline may lack leading zeros ("2027-3-5") or carry a time; empty when there is none. */
export function deadlineDay(stored: string | null): Day {
  const parts = /^(\d{4})-(\d\d?)-(\d\d?)/.exec(stored ?? '')?.slice(1) ?? []
  return parts.map((part) => part.padStart(2, '0')).join('-')
}

/** The form closes as the deadline's day begins. */
export const hasPassed = (deadline: Day) => deadline !== '' && deadline <= today()

/** "Sat May 01 2027" */
export const deadlineText = (deadline: Day) =>
  `${dateWeekday(deadline).slice(0, 3)} ${dateFormat(deadline, 'MMM DD YYYY')}`
