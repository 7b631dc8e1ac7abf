import { attempt } from '@/platform/attempt'
import { hasEarlyBars } from './drawEarlyBars'

const TAKES_PART = '@media (prefers-reduced-motion: no-preference) { @view-transition { navigation: auto } }'

/** If the next page does not support the transition, the browser cancels it and reports an error. */
function skipOutside({ activation, viewTransition }: PageSwapEvent): void {
  const target = activation?.entry.url
  if (!target || !hasEarlyBars(new URL(target).pathname)) viewTransition?.skipTransition()
}

/** The browser cancels a transition if, for example, the phone is turned meanwhile. The page then changes at once. */
function allowCancelling({ viewTransition }: PageSwapEvent | PageRevealEvent): void {
  const ignore = (reason: unknown) => console.debug('No smooth change of pages:', reason)
  viewTransition?.ready.catch(ignore)
  viewTransition?.finished.catch(ignore)
}

/** A cancelled transition was also reported without an event that offered it, after a page that redirects at once. */
function ignoreCancelled(event: PromiseRejectionEvent): void {
  const { reason } = event as { reason: unknown }
  if (reason instanceof DOMException && reason.message.startsWith('Transition was ')) event.preventDefault()
}

/**
 * Between two pages with bars, the old screen stays visible until the new one can be rendered, and the bars do not
 * move. This is enabled here instead of in a style sheet, so that only pages that handle these events take part.
 */
export function joinViewTransitions(): void {
  if (!('onpagereveal' in window)) return
  attempt(() => {
    const styles = new CSSStyleSheet()
    styles.replaceSync(TAKES_PART)
    document.adoptedStyleSheets.push(styles)
  })
  window.addEventListener('pageswap', skipOutside)
  window.addEventListener('pageswap', allowCancelling)
  window.addEventListener('pagereveal', allowCancelling)
  window.addEventListener('unhandledrejection', ignoreCancelled)
}
