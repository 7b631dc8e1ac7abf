import { useEventListener, useTimeoutFn } from '@vueuse/core'
import { watch, type Ref } from 'vue'

/** Long enough for a finger that was already on its way to land and to lift. */
export const REST = 800

/**
 * What comes up unasked lies under a finger that meant something else, so `root` takes no press for a moment.
 * Asked for or not, it never takes the rest of the double tap that brought it up. Each press that it does not take
 * starts the rest anew: whoever goes on tapping has not read it yet.
 * Says whether it rests: `root` has the class "wv-resting" for that long.
 */
export function useRest(root: Readonly<Ref<HTMLElement | null>>, hasComeUp: () => unknown) {
  const { isPending: isResting, start, stop } = useTimeoutFn(() => undefined, REST, { immediate: false })
  let pressBeganInRest = false
  let hasBeenPressed = false

  function swallow(press: MouseEvent) {
    const isByKeyboard = press.detail === 0
    const endsDoubleTap = press.detail > 1 && !hasBeenPressed
    const isTooEarly = isResting.value || endsDoubleTap || (pressBeganInRest && !isByKeyboard)
    pressBeganInRest = false
    hasBeenPressed ||= !endsDoubleTap
    // Only a person's press can be a slip.
    if (!isTooEarly || !press.isTrusted) return
    press.preventDefault()
    press.stopImmediatePropagation()
    start()
  }

  watch(hasComeUp, (isUp) => (isUp ? start() : stop()), { immediate: true })
  watch(root, () => (hasBeenPressed = false))
  useEventListener(root, 'pointerdown', () => (pressBeganInRest = isResting.value), { capture: true })
  useEventListener(root, 'click', swallow, { capture: true })
  return isResting
}
