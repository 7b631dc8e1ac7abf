import { shallowReactive, type Component } from 'vue'
import { scrollBehavior } from '@/ui/scrolling'

interface Content {
  component: Component
  props?: Record<string, unknown>
}

/** The content of the shared dialog; `undefined` while it is closed. */
export const shownModal = shallowReactive<{ content?: Content }>({})

/** A dialog of the page, for content that stays open when its screen is closed. */
export const modal = {
  createModal(component: Component, props?: Record<string, unknown>): void {
    shownModal.content = { component, props }
    window.scrollTo({ top: 0, behavior: scrollBehavior() })
  },
  /** Replaces the content. Does nothing while the dialog is closed. */
  update(component: Component, props?: Record<string, unknown>): void {
    if (shownModal.content) shownModal.content = { component, props }
  },
  clearModal(): void {
    shownModal.content = undefined
  },
}
