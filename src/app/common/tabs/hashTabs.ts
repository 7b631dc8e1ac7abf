import type { InjectionKey, Ref } from 'vue'

export interface HashTab {
  name: string
  /** The URL fragment that selects this tab. */
  href: string
  selected: boolean
}

/** Shared by the tab bar and its panels. */
export const hashTabsKey: InjectionKey<{ tabs: HashTab[]; activeName: Ref<string | undefined> }> =
  Symbol('hashTabs')
