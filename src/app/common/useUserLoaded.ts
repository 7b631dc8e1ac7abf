import { useTimeoutFn } from '@vueuse/core'
import { computed, ref, watch } from 'vue'
import { useUserStore } from '../store/user'
import { useCatchingUp } from './useScreenLoad'

const TIMEOUT = 5_000

/**
 * For screens that need the signed-in user first. `onLoaded` is called once, as soon as the user has loaded. `failed`
 * is true if that takes more than 5 seconds; `reload` tries again.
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
