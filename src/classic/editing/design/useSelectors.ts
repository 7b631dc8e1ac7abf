import { onBeforeUnmount, ref, watch } from 'vue'
import { loadFontsDelayed } from '../../shell/tools/preview'

export const selectorNames = ['theme', 'background', 'colors', 'font', 'layout'] as const
export type SelectorName = (typeof selectorNames)[number]

const OVERLAY = 'show-selector-overlay'

/** Which choice is open, one at a time. */
export function useSelectors() {
  const open = ref<SelectorName>()

  function toggle(name: SelectorName): void {
    if (name === 'font') loadFontsDelayed()
    open.value = open.value === name ? undefined : name
  }

  watch(open, (name) => document.body.classList.toggle(OVERLAY, name !== undefined))
  onBeforeUnmount(() => document.body.classList.remove(OVERLAY))
  return { open, toggle }
}
