import { shallowReactive, type Component } from 'vue'
import { scrollBehavior } from '@/ui/scrolling'

interface Content {
  component: Component
  props?: Record<string, unknown>
}

/** What the page-wide dialog shows; it is closed while there is nothing. */
export const shownModal = shallowReactive<{ content?: Content }>({})

/** The page-wide dialog: for content that has to outlive the screen that opened it. */
export const modal = {
  createModal(component: Component, props?: Record<string, unknown>): void {
    shownModal.content = { component, props }
    window.scrollTo({ top: 0, behavior: scrollBehavior() })
  },
  /** Replaces what is shown; does nothing while the dialog is closed. */
  update(component: Component, props?: Record<string, unknown>): void {
    if (shownModal.content) shownModal.content = { component, props }
  },
  clearModal(): void {
    shownModal.content = undefined
  },
}
