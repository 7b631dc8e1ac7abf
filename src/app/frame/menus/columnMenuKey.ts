import type { InjectionKey } from 'vue'

/** What a group of the side menu offers to its entries. */
export const columnMenuKey: InjectionKey<{ open(): void }> = Symbol('menu')
