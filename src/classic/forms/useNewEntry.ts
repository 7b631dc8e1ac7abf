import { useAddition } from '@/shell/forms/useAddition'
import { reloadUserData } from '../shell/start/appData'
import { format, getString } from '../shell/texts'

/** For a form that adds to a list of `App.userData`: warns if the partner has just added the same. */
export function useNewEntry<Entry extends { id: number | string; name: string }>(entries: () => Entry[]) {
  const { refresh, add } = useAddition({
    reload: reloadUserData,
    entries,
    whenEdited: getString('js_both_may_be_added'),
  })

  function warningAbout(twin: Entry | undefined): string | undefined {
    return twin && format(getString('js_added_meanwhile'), twin.name)
  }

  return {
    refresh,
    add: (typed: object, isTwin: (other: Entry) => boolean, send: () => Promise<unknown>) =>
      add(typed, (newcomers) => warningAbout(newcomers.find(isTwin)), send),
  }
}
