import { useEventListener } from '@vueuse/core'
import { effectScope, onScopeDispose } from 'vue'
import { openOutside } from '@/platform/browser'
import { useSaving } from '@/shell/forms/useSaving'
import { useHasLeft } from '@/shell/guards/useAction'
import { forgetAwaited, isAwaited, noteAwaited, repeatUnreported } from '@/shell/native/awaitedReturn'
import type { ReturnParams } from '../../store/shared/onboarding'
import { failureText } from './failureText'

/** The event that each payment provider's link back to the app triggers. */
type Provider = 'paypalCpOnboardReturn' | 'stripeOnboardReturn'
type ReturnEvent = CustomEvent<{ params: ReturnParams }>

interface Account {
  onboardingAddress: () => Promise<string>
  reportReturn: (params: ReturnParams) => Promise<void>
}

// The couple can return after the page was closed, so the listeners belong to the app, not to the page.
const listeners = new Map<Provider, () => void>()
const openPages = new Map<Provider, (work: () => Promise<unknown>) => unknown>()

/** Each provider has one listener; a new one replaces the previous one. */
function listen<Sent extends Event>(
  provider: Provider,
  target: EventTarget,
  type: string,
  hear: (event: Sent) => void,
) {
  stopListening(provider)
  const stop = effectScope(true).run(() => useEventListener<Sent>(target, type, hear))!
  listeners.set(provider, stop)
  return stop
}

function stopListening(provider: Provider): void {
  listeners.get(provider)?.()
  listeners.delete(provider)
}

/** Handles a return. The provider's page shows the progress, if it is open. */
async function finish(provider: Provider, work: () => Promise<unknown>): Promise<void> {
  const showOnPage = openPages.get(provider)
  await Promise.allSettled([showOnPage ? showOnPage(work) : work()])
}

/** After an error, the listener stays, so that the link can be opened again. */
function awaitReturnLink(provider: Provider, account: Account): void {
  let isReporting = false
  const stop = listen<ReturnEvent>(provider, document.body, provider, async (event) => {
    event.preventDefault()
    if (isReporting) return
    isReporting = true
    await finish(provider, async () => {
      // The phone can also end the app before the server has responded.
      noteAwaited(provider, event)
      await account.reportReturn(event.detail.params).finally(() => noteAwaited(provider))
      // Another visit to the provider may have begun meanwhile.
      if (listeners.get(provider) !== stop) return
      stopListening(provider)
      forgetAwaited(provider)
    })
    isReporting = false
  })
}

/**
 * Opens the pages of a payment provider and handles the return, with a busy state and an error message for the
 * current page.
 */
export function useOnboarding(provider: Provider, account: Account, ensureData: () => Promise<unknown>) {
  const saving = useSaving({ explain: failureText })
  const hasLeft = useHasLeft()

  /** If the data cannot be reloaded after the return, the page shows a load error. */
  const showOnPage = async (work: () => Promise<unknown>) => (await saving.save(work)) && ensureData()

  openPages.set(provider, showOnPage)
  onScopeDispose(() => openPages.get(provider) === showOnPage && openPages.delete(provider))

  // The phone has ended the app while the couple was with the provider. The link has started it again, or still follows.
  if (isAwaited(provider) && !listeners.has(provider)) {
    awaitReturnLink(provider, account)
    repeatUnreported(provider)
  }

  /** For the app. Throws the error of the request for the URL. */
  async function openInBrowser(): Promise<void> {
    const address = await account.onboardingAddress()
    if (hasLeft()) return
    awaitReturnLink(provider, account)
    noteAwaited(provider)
    openOutside(address)
  }

  /** For the web site: calls `work` after the popup has posted `message`, even if the popup is closed by then. */
  function awaitPopup(popup: Window, message: string, work: () => Promise<unknown>): void {
    listen<MessageEvent>(provider, window, 'message', ({ source, data }) => {
      if (source !== popup || data !== message) return
      stopListening(provider)
      void finish(provider, work)
    })
  }

  return { ...saving, openInBrowser, awaitPopup }
}
