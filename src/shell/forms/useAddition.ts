import { ConflictError, UnconfirmedError } from '../failures'

interface Addition<Entry> {
  /** Reloads the list. */
  reload: () => Promise<unknown>
  /** The loaded list; `undefined` if it was never loaded. */
  entries: () => readonly Entry[] | undefined
}

/**
 * What may have been added although the response got lost, also by a form that was closed since. It would warn of itself.
 */
const unconfirmed = new Set<string>()

/**
 * For a form that adds to a list of the couple, so that the partners do not add the same on both phones. Create it when
 * the form opens: what was added since then is new to the couple.
 */
export function useAddition<Entry extends { id: number | string }>({ reload, entries }: Addition<Entry>) {
  const idsNow = () => entries() && new Set(entries()?.map(({ id }) => id))
  let known = idsNow()
  let newcomers: Entry[] = []

  return {
    /** Whether an entry with this text may be the couple's own, from an earlier attempt. */
    mayHaveAdded: (text: string) => [...unconfirmed].some((entry) => entry.includes(text)),
    /** Called before `add`. */
    async refresh(): Promise<void> {
      known ??= idsNow()
      await reload()
      newcomers = (known && entries()?.filter(({ id }) => !known?.has(id))) ?? []
    },
    /** Throws the warning, if there is one. The next attempt adds the entry all the same. */
    async add(
      typed: object,
      warningAbout: (newcomers: Entry[]) => string | undefined,
      send: () => Promise<unknown>,
    ) {
      const entry = JSON.stringify(typed)
      const warning = unconfirmed.has(entry) ? undefined : warningAbout(newcomers)
      known = undefined
      if (warning) throw new ConflictError(warning)
      try {
        await send()
        unconfirmed.delete(entry)
      } catch (error) {
        if (error instanceof UnconfirmedError) unconfirmed.add(entry)
        throw error
      }
    },
  }
}
