import { ConflictError, UnconfirmedError } from '../failures'

interface Addition<Entry> {
  /** Reloads the list. */
  reload: () => Promise<unknown>
  /** The loaded list; `undefined` if it was never loaded. */
  entries: () => readonly Entry[] | undefined
}

/**
 * For a form that adds to a list of the couple, so that the partners do not add the same on both phones. Create it when
 * the form opens: what was added since then is new to the couple.
 */
export function useAddition<Entry extends { id: number | string }>({ reload, entries }: Addition<Entry>) {
  const idsNow = () => entries() && new Set(entries()?.map(({ id }) => id))
  let known = idsNow()
  let newcomers: Entry[] = []
  /** What may have been added although the response got lost. It would then warn of itself. */
  let unconfirmed: string | undefined

  return {
    isUnconfirmed: () => unconfirmed !== undefined,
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
      const warning = entry === unconfirmed ? undefined : warningAbout(newcomers)
      known = undefined
      if (warning) throw new ConflictError(warning)
      try {
        await send()
      } catch (error) {
        unconfirmed = error instanceof UnconfirmedError ? entry : undefined
        throw error
      }
    },
  }
}
