import type { InjectionKey } from 'vue'

/** Provided by a group of the side menu to its entries. */
export const columnMenuKey: InjectionKey<{ open(): void }> = Symbol('menu')
