import { attempt } from '../attempt'
import { commandQueue } from '../commandQueue'
import { pageGlobal } from '../pageGlobals'

type Tag = (...command: unknown[]) => void

const tags = { facebook: 'fbq', google: 'gtag', snapchat: 'snaptr', pinterest: 'pintrk' }

/** Sends a command to the tag of an advertising partner, if the page has it. */
export function advertisingTag(partner: keyof typeof tags, ...command: unknown[]): void {
  attempt(() => pageGlobal<Tag>(tags[partner])?.(...command))
}

export function tiktokEvent(event: string): void {
  attempt(() => pageGlobal<{ track(event: string): void }>('ttq')?.track(event))
}

export const microsoftAdsQueue = commandQueue<unknown>('uetq')

/** Reports a sign-up to the search ads' conversion tracking. `done` is called once the report is sent. */
export function searchAdConversion(conversion: Record<string, unknown>, done?: () => void): void {
  attempt(() => pageGlobal<Tag>('google_trackConversion')?.({ ...conversion, onload_callback: done }))
}

/** Sends a report by loading a tracking pixel. */
export function requestPixel(url: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const pixel = new Image()
    pixel.onload = () => resolve()
    pixel.onerror = () => reject(new Error('The pixel did not load'))
    pixel.src = url
  })
}
