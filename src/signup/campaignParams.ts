import { attempt } from '@/platform/attempt'
import { isText, lookupOf, nullable, shape } from '@/shell/guards/shape'

const KEY = 'signup_utms'

const campaignKeys = [
  'utm_source',
  'utm_medium',
  'utm_campaign',
  'utm_content',
  'utm_term',
  'clickid',
  'partner_id',
]

export interface CampaignParams {
  utm: Record<string, string> | null
  /** Time of the capture. */
  utm_captured_at: string | null
}

const none: CampaignParams = { utm: null, utm_captured_at: null }

const isStored = shape<CampaignParams>({ utm: nullable(lookupOf(isText)), utm_captured_at: nullable(isText) })

/** In the app the route is in the URL's fragment, which can have parameters of its own. */
function parametersOf(address: string): URLSearchParams {
  const { searchParams, hash } = new URL(address)
  for (const [name, value] of new URLSearchParams(hash.split('?')[1])) {
    if (!searchParams.has(name)) searchParams.append(name, value)
  }
  return searchParams
}

function readCampaignParams(): CampaignParams {
  const parameters = parametersOf(location.href)
  const found = campaignKeys
    .map((key) => [key, parameters.get(key)?.trim() ?? ''] as const)
    .filter(([, value]) => value)
  return found.length ? { utm: Object.fromEntries(found), utm_captured_at: new Date().toISOString() } : none
}

function storeCampaignParams(params: CampaignParams): void {
  attempt(() => sessionStorage.setItem(KEY, JSON.stringify(params)))
}

export function loadCampaignParams(): CampaignParams {
  const stored = attempt<unknown>(() => JSON.parse(sessionStorage.getItem(KEY) ?? 'null'))
  return isStored(stored) ? { ...none, ...stored } : none
}

/** A visit without campaign parameters keeps the stored ones; a visit with some replaces all of them. */
export function captureCampaignParams(): void {
  const found = readCampaignParams()
  if (found.utm) storeCampaignParams(found)
}
