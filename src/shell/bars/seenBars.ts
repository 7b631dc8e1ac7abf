import { attempt } from '@/platform/attempt'

const KEY = 'bars'

/** An entry of the row of menus below the top bar of phones. */
export interface SeenMenu {
  title: string
  /** Whether it opens a list instead of a screen. */
  opens: boolean
  /** The screens that mark it as current, by the second part of their path ("/edit/payments"). */
  screens: string[]
}

/**
 * The content of the bars on the last page. The next page renders them from it before its scripts and data have
 * loaded.
 */
export interface SeenBars {
  tabs: { title: string; mobileTitle: string }[]
  couple: string
  account: string
  hasHelloBar: boolean
  learnMore: string
  /** By the first part of the path: "edit", "share", "guest". */
  menus: Partial<Record<string, SeenMenu[]>>
}

export const seenBars = (): Partial<SeenBars> =>
  attempt(() => JSON.parse(localStorage.getItem(KEY) ?? '{}') as Partial<SeenBars>) ?? {}

export function rememberBars(seen: Partial<SeenBars>): void {
  attempt(() => localStorage.setItem(KEY, JSON.stringify({ ...seenBars(), ...seen })))
}

export function rememberMenus(menus: SeenBars['menus']): void {
  rememberBars({ menus: { ...seenBars().menus, ...menus } })
}

/** Deletes the stored bars, because they contain the couple's names. */
export function forgetBars(): void {
  attempt(() => localStorage.removeItem(KEY))
}
