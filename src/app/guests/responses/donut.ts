import type { RsvpAnswerSummary } from './answerSummary'

export interface DonutLook {
  /** By the index of the answer. */
  colors: string[]
  noResponseColor: string
  showNoResponseCountIfZero?: boolean
  showCountIfZero?: boolean
}

export interface Sector {
  color: string
  /** In degrees, starting at the end of the previous segment. */
  end: number
}

const colorAt = ({ colors }: DonutLook, position: number) => colors[position] ?? 'black'

export function sectorsOf(summary: RsvpAnswerSummary, look: DonutLook): Sector[] {
  const { guestCount, totalAnswers, optionCounts } = summary
  const rest = { color: look.noResponseColor, end: 360 }
  if (guestCount === 0) return [rest]

  const whole = Math.max(guestCount, totalAnswers)
  let counted = 0
  const sectors = optionCounts.flatMap((count, position) => {
    counted += count
    return count ? { color: colorAt(look, position), end: (counted * 360) / whole } : []
  })
  return guestCount > totalAnswers ? [...sectors, rest] : sectors
}

export const fillOf = (sectors: Sector[]) =>
  `conic-gradient(${sectors.map(({ color, end }) => `${color} 0 ${end}deg`).join(', ')})`

export function legendOf(summary: RsvpAnswerSummary, look: DonutLook) {
  const { guestCount, totalAnswers, optionTitles, optionCounts } = summary
  const isUnanswered = totalAnswers === 0
  const entries = optionTitles
    .map((title, position) => ({ title, count: optionCounts[position] ?? 0, color: colorAt(look, position) }))
    .filter(({ count }) => count > 0 || look.showCountIfZero || isUnanswered)

  const count = Math.max(guestCount - totalAnswers, 0)
  if (count > 0 || look.showNoResponseCountIfZero || isUnanswered)
    entries.push({ title: 'No Response', count, color: look.noResponseColor })
  return entries
}
