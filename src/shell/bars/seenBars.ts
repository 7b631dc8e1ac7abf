import { attempt } from '@/platform/attempt'

const KEY = 'bars'

/** An entry of the row of menus that a phone shows beneath the top bar. */
export interface SeenMenu {
  title: string
  /** It opens a list, and is no link by itself. */
  opens: boolean
  /** The screens that mark it, by the second part of their paths ("/edit/payments"). */
  screens: string[]
}

/** What the bars showed last. The next page draws them from it before its scripts and data are there. */
export interface SeenBars {
  tabs: { title: string; mobileTitle: string }[]
  couple: string
  account: string
  hasHelloBar: boolean
  learnMore: string
  /** By the first part of the section's paths: "edit", "share", "guest". */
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

/** The names in it belong to the couple that signs out. */
export function forgetBars(): void {
  attempt(() => localStorage.removeItem(KEY))
}
