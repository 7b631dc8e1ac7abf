import { attempt } from '../attempt'
import { loadScript } from '../loadScript'
import { pageGlobal, setPageGlobal } from '../pageGlobals'
import { settings } from '../settings'

interface Slot {
  addService(service: Service): void
}

interface Service {
  enableSingleRequest(): void
  setTargeting(name: string, value: string): void
}

interface AdTag {
  cmd: { push(command: () => void): void }
  defineSlot?(path: string, size: [width: number, height: number], id: string): Slot | null
  pubads?(): Service
  enableServices?(): void
  display?(id: string): void
  destroySlots?(slots: Slot[]): void
}

export interface Ad {
  /** The name of the ad unit in the account. */
  unit: string
  /** Id of the element that shows the ad. */
  id: string
  width: number
  height: number
  targeting: Record<string, string | undefined>
}

function adTag(): AdTag {
  const present = pageGlobal<AdTag>('googletag') ?? ({} as AdTag)
  present.cmd ??= []
  setPageGlobal('googletag', present)
  return present
}

function draw(tag: AdTag, { unit, id, width, height, targeting }: Ad): Slot | undefined {
  const slot = tag.defineSlot?.(`/${settings.adAccount}/${unit}`, [width, height], id)
  const service = tag.pubads?.()
  if (!slot || !service) return undefined
  slot.addService(service)
  service.enableSingleRequest()
  for (const [name, value] of Object.entries(targeting)) {
    if (value !== undefined) service.setTargeting(name, value)
  }
  tag.enableServices?.()
  tag.display?.(id)
  return slot
}

/** Shows a banner as soon as the ad library is loaded. Returns a function that removes it. */
export function showAd(ad: Ad): () => void {
  if (!settings.adAccount) return () => undefined
  const tag = adTag()
  let slot: Slot | undefined
  let isRemoved = false
  attempt(() => tag.cmd.push(() => void (slot = isRemoved ? undefined : attempt(() => draw(tag, ad)))))
  // No ads in development.
  if (settings.environment !== 'local') attempt(() => loadScript(settings.scripts.adTag))
  return () => {
    isRemoved = true
    const drawn = slot
    if (drawn) attempt(() => tag.destroySlots?.([drawn]))
  }
}
