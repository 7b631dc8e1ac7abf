import { useEventListener, useTimeoutFn } from '@vueuse/core'
import { inject, provide, ref, watch, type InjectionKey, type MaybeRefOrGetter, type Ref } from 'vue'

/** Long enough to ignore a tap that was meant for what was there before. */
export const REST = 800

/** Where a press moves money. Slow phones report the taps of a steady finger at uneven intervals. */
export const PAYOUT_REST = 1200

const RESTS: InjectionKey<Readonly<Ref<boolean>>> = Symbol('rests')

/** Whether the dialog or screen around a component ignores presses at the moment. */
export const useRestAround = () => inject(RESTS, ref(false))

/**
 * A dialog that opens by itself can appear under a finger that is about to press something else, so `root` ignores
 * presses for a moment. It always ignores the second tap of the double tap that opened it. Each ignored press restarts
 * the pause, because somebody who goes on tapping has not read the dialog yet.
 *
 * Returns whether presses are ignored. Set the class "wv-resting" on `root` while they are.
 */
export function useRest(
  root: Readonly<Ref<HTMLElement | null>>,
  hasComeUp: () => unknown,
  duration: MaybeRefOrGetter<number> = REST,
) {
  const { isPending: isResting, start, stop } = useTimeoutFn(() => undefined, duration, { immediate: false })
  let pressBeganInRest = false
  let hasBeenPressed = false

  function swallow(press: MouseEvent) {
    const isByKeyboard = press.detail === 0
    const endsDoubleTap = press.detail > 1 && !hasBeenPressed
    const isTooEarly = isResting.value || endsDoubleTap || (pressBeganInRest && !isByKeyboard)
    pressBeganInRest = false
    hasBeenPressed ||= !endsDoubleTap
    // Events sent by scripts are not ignored.
    if (!isTooEarly || !press.isTrusted) return
    press.preventDefault()
    press.stopImmediatePropagation()
    start()
  }

  watch(hasComeUp, (isUp) => (isUp ? start() : stop()), { immediate: true })
  watch(root, () => (hasBeenPressed = false))
  useEventListener(root, 'pointerdown', () => (pressBeganInRest = isResting.value), { capture: true })
  useEventListener(root, 'click', swallow, { capture: true })
  provide(RESTS, isResting)
  return isResting
}
