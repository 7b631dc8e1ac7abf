import { onMounted } from 'vue'
import { useRouter } from 'vue-router'
import { tiktokEvent } from '@/platform/tracking/advertising'
import { SignupDataStore } from '../signupData'
import { redirectedStep, stepAfter, stepBefore, type StepName } from './stepList'

/** Used by every step: reports the page view, redirects if earlier answers are missing, and navigates to the next step. */
export function useStep(name: StepName) {
  const router = useRouter()

  onMounted(() => {
    tiktokEvent('ViewContent')
    const target = redirectedStep(name, SignupDataStore)
    // Replaces the history entry, because Back would only redirect again.
    if (target && target !== name) void router.replace({ name: target })
  })

  return {
    /** For the Back button. */
    previous: stepBefore(name)?.name,
    goOn: () => void router.push({ name: stepAfter(name)?.name }),
  }
}
