import { useRouter } from 'vue-router'
import { goTo } from '@/shell/pages'
import { classicScreen } from '../../addresses/screens'

export const GUEST_EMAIL = 'guest/message-guests/new-email'

/** The ways off the verification page; `next` is the path of the page that asked for it. */
export function useNextScreen(next: string) {
  const router = useRouter()

  function gotoNext(): void {
    const cameFrom = router.options.history.state.back
    if (next === 'gifts/your-gift-cards' || next === GUEST_EMAIL) void router.push(`/${next}`)
    else if (next === 'gifts/balance/brands' && cameFrom !== `/${next}`) void router.replace(`/${next}`)
    else if (cameFrom) router.back()
    else void router.replace('/dashboard')
  }

  /** The gifts pages would send an unverified couple straight back here. */
  const cancel = () => (next.startsWith('gifts/') ? goTo(classicScreen('gifts')) : gotoNext())

  return { gotoNext, cancel }
}
