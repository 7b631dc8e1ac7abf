import { useTimeoutFn } from '@vueuse/core'
import { watch } from 'vue'

/** Long enough for a finger that was already on its way to land and to lift. */
export const REST = 800

/**
 * What comes up unasked lies under a finger that meant something else, so it takes no press for a moment. Its root
 * element gets `v-on="restListeners"` and the class "wv-resting" while `isResting`.
 */
export function useRest(hasComeUp: () => unknown) {
  const { isPending: isResting, start, stop } = useTimeoutFn(() => undefined, REST, { immediate: false })
  let pressBeganInRest = false

  watch(hasComeUp, (isUp) => (isUp ? start() : stop()), { immediate: true })

  const restListeners = {
    pointerdownCapture: () => void (pressBeganInRest = isResting.value),
    clickCapture(press: MouseEvent) {
      // Only a person's press can be a slip.
      if (!press.isTrusted) return
      const isByKeyboard = press.detail === 0
      if (isResting.value || (pressBeganInRest && !isByKeyboard)) {
        press.preventDefault()
        press.stopImmediatePropagation()
      }
      pressBeganInRest = false
    },
  }
  return { isResting, restListeners }
}
