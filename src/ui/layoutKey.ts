import type { InjectionKey } from 'vue'

/** What a layout provides to the pages inside it. */
export interface PageLayout {
  defaultBack(): void
  pageHeaderShouldShowBackButton: boolean
}

export const layoutKey: InjectionKey<PageLayout> = Symbol('layout')
