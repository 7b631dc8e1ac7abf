import { nextTick, onBeforeUnmount, ref, watch } from 'vue'
import { loadFontsDelayed } from '../../shell/tools/preview'

export type SelectorName = 'theme' | 'background' | 'colors' | 'font' | 'layout'

const OVERLAY = 'show-selector-overlay'

/** Which choice is open, one at a time. */
export function useSelectors() {
  const open = ref<SelectorName>()

  async function toggle(name: SelectorName): Promise<void> {
    if (name === 'font') loadFontsDelayed()
    open.value = open.value === name ? undefined : name
    await nextTick()
    // On a phone it opens below the screen's edge.
    document.getElementById(`${open.value}select`)?.scrollIntoView({ block: 'nearest' })
  }

  /** The tapped tile is gone then: keyboard and view go back to the box that had opened it. */
  async function close(): Promise<void> {
    const box = document.getElementById(`${open.value}over`)
    open.value = undefined
    await nextTick()
    box?.focus()
  }

  watch(open, (name) => document.body.classList.toggle(OVERLAY, name !== undefined))
  onBeforeUnmount(() => document.body.classList.remove(OVERLAY))
  return { open, toggle, close }
}
