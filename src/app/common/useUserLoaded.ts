import { useTimeoutFn } from '@vueuse/core'
import { computed, ref, watch } from 'vue'
import { useUserStore } from '../store/user'
import { useCatchingUp } from './useScreenLoad'

const TIMEOUT = 5_000

/**
 * For screens that need the signed-in user before anything else. `onLoaded` runs once: at once when the user is
 * there, else on arrival, however late. `failed` says after 5 s that it is still missing; `reload` asks again.
 */
export function useUserLoaded(onLoaded: () => unknown = () => undefined) {
  const user = useUserStore()
  const isLoaded = computed(() => user._ts > 0)
  const failed = ref(false)

  useCatchingUp([user])
  useTimeoutFn(() => void (failed.value = !isLoaded.value), TIMEOUT)

  watch(
    isLoaded,
    (isThere) => {
      if (!isThere) return
      failed.value = false
      onLoaded()
    },
    { immediate: true },
  )

  async function reload(): Promise<void> {
    failed.value = false
    try {
      await user.ensure()
    } catch (error) {
      console.debug('The user is still missing:', error)
      failed.value = true
    }
  }

  return { isLoaded, failed, reload }
}
