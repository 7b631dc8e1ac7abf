import { attempt } from './attempt'
import { pageGlobal, setPageGlobal } from './pageGlobals'

/** A global queue for an external script, which may load before or after the first entry. */
export function commandQueue<Entry>(name: string) {
  return {
    get exists(): boolean {
      return pageGlobal(name) !== undefined
    },
    push(...entries: Entry[]): void {
      attempt(() => {
        if (pageGlobal(name) === undefined) setPageGlobal(name, [])
        pageGlobal<{ push(...entries: Entry[]): void }>(name)?.push(...entries)
      })
    },
  }
}
