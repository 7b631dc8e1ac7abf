import { BOTH_MAY_BE_ADDED } from '@/ui/status/failureTexts'
import { ConflictError, mayStillBeMade, UnconfirmedError } from '../failures'

interface Addition<Entry> {
  /** Reloads the list. */
  reload: () => Promise<unknown>
  /** The loaded list; `undefined` if it was never loaded. */
  entries: () => readonly Entry[] | undefined
  /** The warning before an entry is added that was edited after an attempt with an unknown outcome. */
  whenEdited?: string
}

/**
 * What may have been added although the response got lost, also by a form that was closed since. It would warn of itself.
 */
const unconfirmed = new Set<string>()

/**
 * For a form that adds to a list of the couple, so that the partners do not add the same on both phones. Create it when
 * the form opens: what was added since then is new to the couple.
 */
export function useAddition<Entry extends { id: number | string }>({
  reload,
  entries,
  whenEdited = BOTH_MAY_BE_ADDED,
}: Addition<Entry>) {
  const idsNow = () => entries() && new Set(entries()?.map(({ id }) => String(id)))
  let known = idsNow()
  /** `undefined` if the list could not be reloaded. */
  let newcomers: Entry[] | undefined
  /** The newest attempt of this form after a lost response. */
  let doubt: { entry: string; mayFollow: boolean } | undefined

  return {
    /** Whether an entry with this text may be the couple's own, from an earlier attempt. */
    mayHaveAdded: (text: string) => [...unconfirmed].some((entry) => entry.includes(text)),
    /** Called before `add`. */
    async refresh(): Promise<void> {
      known ??= idsNow()
      newcomers = undefined
      await reload()
      newcomers = (known && entries()?.filter(({ id }) => !known?.has(String(id)))) ?? []
    },
    /** Throws the warning, if there is one. The next attempt adds the entry all the same. */
    async add(
      typed: object,
      warningAbout: (newcomers: Entry[]) => string | undefined,
      send: () => Promise<unknown>,
    ) {
      const entry = JSON.stringify(typed)
      const isBeside = doubt && doubt.entry !== entry && (doubt.mayFollow || newcomers?.length !== 0)
      const warning = doubt
        ? isBeside && whenEdited
        : !unconfirmed.has(entry) && warningAbout(newcomers ?? [])
      known = undefined
      if (doubt) doubt.entry = entry
      if (warning) throw new ConflictError(warning)
      try {
        await send()
        doubt = undefined
        unconfirmed.delete(entry)
      } catch (error) {
        const isUnknown = error instanceof UnconfirmedError
        doubt = isUnknown ? { entry, mayFollow: mayStillBeMade(error.cause) } : undefined
        if (isUnknown) unconfirmed.add(entry)
        throw error
      }
    },
  }
}
