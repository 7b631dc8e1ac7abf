import { useEventListener } from '@vueuse/core'
import { onScopeDispose } from 'vue'
import { openSystemBrowser } from '@/platform/browser'
import { useSaving } from '@/shell/forms/useSaving'
import { useHasLeft } from '@/shell/guards/useAction'
import type { ReturnParams } from '../../rules/onboarding'
import { failureText } from './failureText'

/** Each payment service is known by the event that its link back to the app becomes. */
type Provider = 'paypalCpOnboardReturn' | 'stripeOnboardReturn'

interface Account {
  onboardingAddress: () => Promise<string>
  reportReturn: (params: ReturnParams) => Promise<void>
}

// The couple can come back long after the page has gone, so what waits for it belongs to the whole app.
const listeners = new Map<Provider, () => void>()
const openPages = new Map<Provider, (work: () => Promise<unknown>) => unknown>()

/** One listener a provider: a new one takes the place of the last. */
function listen<Sent extends Event>(
  provider: Provider,
  target: EventTarget,
  type: string,
  hear: (event: Sent) => void,
) {
  stopListening(provider)
  listeners.set(provider, useEventListener<Sent>(target, type, hear))
}

function stopListening(provider: Provider): void {
  listeners.get(provider)?.()
  listeners.delete(provider)
}

/** Does what follows a return; the provider's page shows how that goes, if it is open. */
async function finish(provider: Provider, work: () => Promise<unknown>): Promise<void> {
  const showOnPage = openPages.get(provider)
  await Promise.allSettled([showOnPage ? showOnPage(work) : work()])
}

/** After a report that failed, a second link is still heard. */
function awaitReturnLink(provider: Provider, account: Account): void {
  let isReporting = false
  listen<CustomEvent<{ params: ReturnParams }>>(provider, document.body, provider, async ({ detail }) => {
    if (isReporting) return
    isReporting = true
    await finish(provider, async () => {
      await account.reportReturn(detail.params)
      stopListening(provider)
    })
    isReporting = false
  })
}

/** The way out to a payment service's own pages and back, with the busy state and error line of the open page. */
export function useOnboarding(provider: Provider, account: Account, ensureData: () => Promise<unknown>) {
  const saving = useSaving({ explain: failureText })
  const hasLeft = useHasLeft()

  /** What the return has outdated and could not refresh becomes the page's load error. */
  const showOnPage = async (work: () => Promise<unknown>) => (await saving.save(work)) && ensureData()

  openPages.set(provider, showOnPage)
  onScopeDispose(() => openPages.get(provider) === showOnPage && openPages.delete(provider))

  /** In the app. Throws what the request for the address throws. */
  async function openInBrowser(): Promise<void> {
    const address = await account.onboardingAddress()
    if (hasLeft()) return
    awaitReturnLink(provider, account)
    openSystemBrowser(address)
  }

  /** On the web site: `work` follows once the popup says `message`, also if it has closed by then. */
  function awaitPopup(popup: Window, message: string, work: () => Promise<unknown>): void {
    listen<MessageEvent>(provider, window, 'message', ({ source, data }) => {
      if (source !== popup || data !== message) return
      stopListening(provider)
      void finish(provider, work)
    })
  }

  return { ...saving, openInBrowser, awaitPopup }
}
