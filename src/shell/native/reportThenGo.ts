import { productAnalytics } from '@/platform/tracking/analytics'

const LONGEST_WAIT = 500

/** Sends a report before leaving the page, but waits only for a moment. */
export function reportThenGo(event: string, properties: Record<string, unknown>, go: () => void): void {
  let isGone = false
  const goOnce = () => {
    if (isGone) return
    isGone = true
    clearTimeout(timer)
    go()
  }
  const timer = setTimeout(goOnce, LONGEST_WAIT)
  const isOnItsWay = productAnalytics.track(event, properties, {
    options: { transport: 'xhr', send_immediately: true },
    callback: goOnce,
  })
  if (!isOnItsWay) goOnce()
}
