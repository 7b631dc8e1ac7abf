import { onMounted } from 'vue'
import { useRouter } from 'vue-router'
import { tiktokEvent } from '@/platform/tracking/advertising'
import { SignupDataStore } from '../signupData'
import { betterStep, stepAfter, stepBefore, type StepName } from './stepList'

/** What every step of the sign-up does: it reports its view, redirects to a step that lacks answers, and leads on. */
export function useStep(name: StepName) {
  const router = useRouter()

  onMounted(() => {
    tiktokEvent('ViewContent')
    const target = betterStep(name, SignupDataStore)
    // Replaces the history entry: Back would only lead here again.
    if (target && target !== name) void router.replace({ name: target })
  })

  return {
    /** For the Back button. */
    previous: stepBefore(name)?.name,
    goOn: () => void router.push({ name: stepAfter(name)?.name }),
  }
}
