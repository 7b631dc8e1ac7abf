import { ref, shallowRef, watch, type Ref } from 'vue'

/**
 * Guard against a failed save for controls that save as soon as they change (switches, selects): the control
 * shows the new value while it is being saved, and from then on what the server has: the old value after a
 * failure, or whatever else it has settled on. Of the choices made during a save, the last is saved next.
 */
export function useSavedValue<T>(saved: () => T, save: (value: T) => Promise<unknown>) {
  const shown = ref(saved()) as Ref<T>
  const saving = ref(false)
  /** Why the last save has failed. */
  const failure = shallowRef<unknown>()

  async function attempt(value: T): Promise<void> {
    failure.value = undefined
    try {
      await save(value)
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
