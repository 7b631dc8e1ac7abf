import { nextTick, onBeforeUnmount, ref, watch } from 'vue'
import { loadFontsDelayed } from '../../shell/tools/preview'

export type SelectorName = 'theme' | 'background' | 'colors' | 'font' | 'layout'

const OVERLAY = 'show-selector-overlay'

/** The open list of choices; there is at most one. */
export function useSelectors() {
  const open = ref<SelectorName>()

  async function toggle(name: SelectorName): Promise<void> {
    if (name === 'font') loadFontsDelayed()
    open.value = open.value === name ? undefined : name
    await nextTick()
    // On phones it opens below the visible part, so the page scrolls to it.
    document.getElementById(`${open.value}select`)?.scrollIntoView({ block: 'nearest' })
  }

  /** The chosen tile disappears, so the focus returns to the box that opened the list. */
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
