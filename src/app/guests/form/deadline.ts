import { dateFormat, dateWeekday, type Day } from '@/shell/days'
import { today } from '@/shell/now'

/**
 * Converts the stored deadline, which can lack leading zeros ("2027-3-5") or contain a time. Empty if there is none.
 */
export function deadlineDay(stored: string | null): Day {
  const parts = /^(\d{4})-(\d\d?)-(\d\d?)/.exec(stored ?? '')?.slice(1) ?? []
  return parts.map((part) => part.padStart(2, '0')).join('-')
}

/** The form closes at the beginning of that day. */
export const hasPassed = (deadline: Day) => deadline !== '' && deadline <= today()

/** Such as "Sat May 01 2027". */
export const deadlineText = (deadline: Day) =>
  `${dateWeekday(deadline).slice(0, 3)} ${dateFormat(deadline, 'MMM DD YYYY')}`
