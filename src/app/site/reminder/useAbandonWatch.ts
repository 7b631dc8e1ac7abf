import { useEventListener, useIntervalFn, useTimeoutFn } from '@vueuse/core'
import { effectScope, ref } from 'vue'
import { attempt } from '@/platform/attempt'
import { WV } from '@/shell/session/wv'
import { mayRemind } from './mayRemind'

const WAIT_SECONDS = 45
const LOOKS_EVERY = 1500

/** Becomes true when the guest has been idle for some time, or seems to leave the page. */
export function useAbandonWatch() {
  const showAbandon = ref(false)
  const watching = effectScope()

  function show(): void {
    watching.stop()
    // Another tab may have shown it already.
    if (!mayRemind()) return
    attempt(() => localStorage.setItem('abandonShown', 'true'))
    showAbandon.value = true
  }

  watching.run(() => {
    const idle = useTimeoutFn(show, (WV.abandon_popup_wait_time || WAIT_SECONDS) * 1000)
    useEventListener(['scroll', 'keydown', 'click'], () => idle.start(), { capture: true, passive: true })
    useEventListener(document.documentElement, 'mouseleave', show)
    useIntervalFn(() => (document.hidden || !document.hasFocus()) && show(), LOOKS_EVERY)
  })
  return showAbandon
}
