import { ref } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { useScreenLoad, type Loadable } from '../../common/useScreenLoad'
import { useUserStore } from '../../store/user'

/** Loads a list for verified couples. Others are redirected to the identity verification, which returns here. */
export function useVerifiedLoad(list: Loadable) {
  const { path } = useRoute()
  const router = useRouter()
  const user = useUserStore()
  const { loadingError, loadData } = useScreenLoad([list, user])
  const isLoaded = ref(false)

  async function load(): Promise<void> {
    loadingError.value = false
    if (!(await loadData())) return
    isLoaded.value = user.identityVerified
    if (!isLoaded.value) await router.replace(`/verification/${encodeURIComponent(path.slice(1))}`)
  }

  return { isLoaded, loadingError, load }
}
