import { momentOf } from '@/shell/days'

const DAY = 24 * 60
const minutesIn = { year: 365 * DAY, month: 30 * DAY, day: DAY, hour: 60, minute: 1 }

/** The time since a server timestamp, in words. If the phone's clock is slow, it is "just now". */
export function showTime(createdAt: string, now: number): string {
  const minutes = (now - momentOf(createdAt)) / 60_000
  if (Number.isNaN(minutes)) return ''
  const [unit, length] = Object.entries(minutesIn).find(([, length]) => minutes >= length) ?? []
  if (!length) return 'just now'
  const count = Math.floor(minutes / length)
  return `${count} ${unit}${count > 1 ? 's' : ''} ago`
}
