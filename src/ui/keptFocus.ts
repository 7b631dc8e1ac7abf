import { useEventListener, useMutationObserver } from '@vueuse/core'
import type { Ref } from 'vue'

const isLost = (control: Element) => !control.isConnected || control.matches('button:disabled')

/**
 * If the focused control is removed or disabled, browsers move the focus to the top of the page. This moves it to the
 * element around the control instead, so that keyboard and screen reader users keep their place.
 */
export function useKeptFocus(root: Readonly<Ref<HTMLElement | null>>): void {
  let control: Element | undefined
  let around: HTMLElement[] = []

  useEventListener(root, 'focusin', ({ target }: FocusEvent) => {
    control = target as Element
    around = []
    for (let one = control.parentElement; one && root.value?.contains(one); one = one.parentElement) {
      around.push(one)
    }
  })
  useMutationObserver(
    root,
    () => {
      const { activeElement } = document
      if (!control || !isLost(control) || ![document.body, control].includes(activeElement!)) return
      control = undefined
      const place = around.find(({ isConnected }) => isConnected)
      if (!place) return
      if (!place.hasAttribute('tabindex')) place.tabIndex = -1
      place.focus({ preventScroll: true })
    },
    { childList: true, subtree: true, attributeFilter: ['disabled'] },
  )
}
