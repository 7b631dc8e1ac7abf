import { useTimeoutFn } from '@vueuse/core'
import { inject, onScopeDispose, provide, ref, shallowRef, type InjectionKey } from 'vue'
import { whenKnown } from '@/shell/changes/whenKnown'
import { failureWords, UnconfirmedError } from '@/shell/failures'
import { useHasLeft } from '@/shell/guards/useAction'

const TOAST_STAYS = 3000

/** The dialogs of sections that the header opens too. */
type DialogName = 'date' | 'location'

export type Toast = { saved: string } | { done: string } | { failed: string }

function createSitePage() {
  const dialogCallbacks = new Map<DialogName, () => void>()
  const toast = shallowRef<Toast>()
  const spoken = ref('')
  const hasLeft = useHasLeft()
  const fading = useTimeoutFn(() => (toast.value = undefined), TOAST_STAYS, { immediate: false })

  function show(news: Toast, stays = false): void {
    toast.value = news
    if (stays) fading.stop()
    else fading.start()
  }

  /**
   * A message about an unknown outcome stays until the outcome is known or the next attempt, and with `stays` any message
   * until then. Returns whether the change was made after all.
   */
  async function showError(failure?: unknown, stays = false): Promise<boolean | undefined> {
    const isUnknown = failure instanceof UnconfirmedError
    show({ failed: typeof failure === 'string' ? failure : failureWords(failure) }, stays || isUnknown)
    if (!isUnknown) return false
    const doubt = toast.value
    const isShown = () => toast.value === doubt && !hasLeft()
    const isMade = await whenKnown(failure, isShown)
    if (!isShown() || isMade === undefined) return isMade
    if (isMade) show({ done: 'Changes saved' })
    else show({ failed: failureWords(failure.cause) }, stays)
    return isMade
  }

  return {
    toast,
    /** For screen readers, about what others see. */
    spoken,
    /** Removes old messages before a new attempt. */
    forgetNews: () => void (toast.value = undefined),
    /** "Greeting" shows the message "Greeting changes saved". */
    showSaved: (friendlyName: string) => show({ saved: friendlyName }),
    /** For guests; the text is shown unchanged. */
    showDone: (words: string) => show({ done: words }),
    /** For an error without an open dialog. Accepts the error or a message. */
    showError,
    /** Applies until the calling component is unmounted. */
    registerDialogShowFunction(name: DialogName, opener: () => void): void {
      dialogCallbacks.set(name, opener)
      onScopeDispose(() => dialogCallbacks.get(name) === opener && dialogCallbacks.delete(name))
    },
    showDialog: (name: DialogName) => dialogCallbacks.get(name)?.(),
  }
}

const sitePageKey: InjectionKey<ReturnType<typeof createSitePage>> = Symbol('sitePage')

export function provideSitePage() {
  const page = createSitePage()
  provide(sitePageKey, page)
  return page
}

/** Functions that the page provides for the parts of the website. */
export function useSitePage() {
  const page = inject(sitePageKey)
  if (!page) throw new Error('This part belongs on the website page')
  return page
}
