import type { InjectionKey, Ref } from 'vue'

export interface HashTab {
  name: string
  /** The fragment that opens the screen on this tab. */
  href: string
  selected: boolean
}

/** What the bar shares with the panes inside it. */
export const hashTabsKey: InjectionKey<{ tabs: HashTab[]; activeName: Ref<string | undefined> }> =
  Symbol('hashTabs')
