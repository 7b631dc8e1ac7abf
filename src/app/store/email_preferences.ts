/*
 * Holds the couple's message switches by field name and saves them one at a time. Their values are
 * kept as the server sends them, so read them through `isOn`, which also understands the string
 * '0'.
 */
import { defineStore } from 'pinia'
import { reactive, toRefs } from 'vue'
import { readAs, isLookup, isSet, shape } from '@/shell/guards/shape'
import { askForData, sendChange } from '../requests/changes'
import { useResource } from '../requests/useResource'

const PATH = '/users/emails/preferences'

type Preferences = Record<string, unknown>

const hasPreferences = shape<{ email_preferences: Preferences }>({ email_preferences: isLookup })

/** Which e-mails and push notifications the couple receives. */
export const useEmailPreferencesStore = defineStore('email_preferences', () => {
  const state = reactive({ prefs: {} as Preferences })
  const resource = useResource('email_preferences', state, {
    request: () => askForData(PATH),
    store({ data }) {
      state.prefs = { ...readAs(data, hasPreferences, 'e-mail preferences').email_preferences }
    },
  })

  const isOn = (field: string) => isSet(state.prefs[field])

  async function toggleField(field: string, isWanted: boolean): Promise<void> {
    // The server takes 1 or 0. If the reply is lost, `isMade` compares the switch with the wanted
    // position, which is meaningful only after the reload.
    await sendChange(
      PATH,
      { field, value: Number(isWanted) },
      { ifLost: { reload: resource.load, isMade: () => isOn(field) === isWanted } },
    )
    state.prefs[field] = isWanted
  }

  return { ...toRefs(state), ...resource, isOn, toggleField }
})
