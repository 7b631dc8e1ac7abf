/*
 * Words the age of a moment with the looked-up texts, and switches to a numeric date beyond 23
 * hours.
 */
import { format, getString } from '../texts'

const MINUTE = 60_000
const HOUR = 60 * MINUTE

function ago(count: number, unit: 'minute' | 'hour'): string {
  const text = getString(count === 1 ? `${unit}_ago_short_singular` : `${unit}s_ago_short_plural`)
  return format(text, count)
}

/** The time since a timestamp in milliseconds; after a day, its date ("6/12/27"). Empty without a timestamp. */
export function formatDate(moment: number): string {
  if (!moment) return ''
  const age = Date.now() - moment
  // A moment in the future has a negative age and also ends here.
  if (age < MINUTE) return getString('now')
  // The limit applies before rounding, so "60 min" cannot appear: 59.5 minutes go on to the next
  // line and round to 1 hour.
  if (age <= 59 * MINUTE) return ago(Math.round(age / MINUTE), 'minute')
  if (age <= 23 * HOUR) return ago(Math.round(age / HOUR), 'hour')
  const date = new Date(moment)
  const [month, day] = [date.getMonth() + 1, date.getDate()]
  const first = document.body.classList.contains('uk') ? [day, month] : [month, day]
  return [...first, String(date.getFullYear()).slice(-2)].join('/')
}
