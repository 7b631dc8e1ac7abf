import { ref, shallowRef, watch, type Ref } from 'vue'
import { whileRunning } from '../changes/running'

/**
 * Guard against failed saves, for controls that save as soon as they change (switches, selects). The control shows
 * the new value while it is being saved, and afterwards the value from the server: the old one, if the save has
 * failed. If the value changes several times during a save, only the last one is saved next.
 */
export function useSavedValue<T>(saved: () => T, save: (value: T) => Promise<unknown>) {
  const shown = ref(saved()) as Ref<T>
  const saving = ref(false)
  /** The error of the last save, if it failed. */
  const failure = shallowRef<unknown>()

  async function attempt(value: T): Promise<void> {
    failure.value = undefined
    try {
      await whileRunning(() => save(value))
    } catch (error) {
      console.error(error)
      failure.value = error
    }
  }

  async function change(value: T): Promise<void> {
    shown.value = value
    if (saving.value) return
    saving.value = true
    let sent: T
    do {
      sent = shown.value
      await attempt(sent)
    } while (!Object.is(shown.value, sent))
    saving.value = false
    shown.value = saved()
  }

  watch(saved, (value) => {
    if (!saving.value) shown.value = value
  })
  return { shown, change, saving, failure }
}
