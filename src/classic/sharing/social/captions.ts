import { EVENT_TYPE_ANNIVERSARY } from '@/shell/appConstants'
import { isRecord } from '@/shell/guards/shape'
import { App } from '../../shell/app'

export type CaptionName = 'content_one' | 'content_two'

const weddingCaptions = {
  content_one:
    "Friends keep asking how they can support us on our journey to the big day! We don't expect any gifts, but if you would like to support us we have a registry to help us take our dream honeymoon!",
  content_two: 'Our big day is coming soon! Read about our honeymoon plans here: ',
}

/** The purpose of the gifts for an anniversary, by kind of registry. */
const anniversaryWishes: Record<string, string> = {
  anniversary_trip:
    'if you’d like to join in the celebration, we’ve set up an Anniversary Fund to help us take a special trip together.',
  home_improvement:
    'if you’d like to contribute, we’ve set up an Anniversary Fund to help us make some special upgrades to our home.',
}
const OTHER_WISH =
  'if you’d like to contribute, we’ve set up an Anniversary Fund to help us mark this occasion in a meaningful way.'

function milestoneIn(data: string): string {
  try {
    const record: unknown = JSON.parse(data)
    return isRecord(record) ? String(record.anniversary_milestone ?? '') : ''
  } catch {
    return ''
  }
}

export function isAnniversary(): boolean {
  const { life_event, registry_type } = App.userData.activeSite ?? {}
  return [life_event, registry_type].some((event) => event?.toUpperCase() === EVENT_TYPE_ANNIVERSARY)
}

/** A suggested text for a post, depending on the occasion. */
export function getCaptionText(name: CaptionName): string {
  const { activeSite } = App.userData
  if (!activeSite) return ''
  if (!isAnniversary()) return weddingCaptions[name]
  const wish = anniversaryWishes[activeSite.registry_type?.toLowerCase() ?? ''] ?? OTHER_WISH
  const milestone = milestoneIn(activeSite.data)
  const occasion = milestone ? `${milestone}-year anniversary` : 'anniversary'
  const asked = `Friends and family keep asking how they can help us celebrate our ${occasion}!`
  return name === 'content_one'
    ? `${asked} We don’t expect any gifts, but ${wish}`
    : `${asked} See what we’re planning here: `
}
