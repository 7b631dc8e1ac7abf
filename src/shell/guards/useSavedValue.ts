import { ref, watch, type Ref } from 'vue'
import { useAction } from './useAction'

/**
 * Guard against a failed save for controls that save as soon as they change (switches, selects): the control
 * shows the new value while it is being saved, and from then on what the server has: the old value after a
 * failure, or whatever else it has settled on.
 */
export function useSavedValue<T>(saved: () => T, save: (value: T) => Promise<unknown>) {
  const shown = ref(saved()) as Ref<T>
  const failed = ref(false)
  const { run, busy } = useAction(async (value: T) => {
    failed.value = false
    shown.value = value
    try {
      await save(value)
    } catch (error) {
      console.error(error)
      failed.value = true
    }
    shown.value = saved()
  })
  watch(saved, (value) => {
    if (!busy.value) shown.value = value
  })
  return { shown, change: run, saving: busy, failed }
}
