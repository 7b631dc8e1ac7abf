import { useRouter } from 'vue-router'
import { goTo } from '@/shell/pages'
import { classicScreen } from '../../addresses/screens'

/** The e-mail composer, for both kinds of e-mail. */
export const isGuestEmail = (next: string) => next.startsWith('guest/message-guests/new-')

/** The navigation after the verification. `next` is the path of the page that required it. */
export function useNextScreen(next: string) {
  const router = useRouter()

  /** Replaces the history entry, because Back must not open this page again. */
  function gotoNext(): void {
    const cameFrom = router.options.history.state.back
    const isKnown = /^gifts\/(your-gift-cards|balance\/brands)$/.test(next) || isGuestEmail(next)
    if (isKnown && cameFrom !== `/${next}`) void router.replace(`/${next}`)
    else if (cameFrom) router.back()
    else void router.replace('/dashboard')
  }

  /** The gifts pages would redirect an unverified couple to this page again. */
  const cancel = () => (next.startsWith('gifts/') ? goTo(classicScreen('gifts')) : gotoNext())

  return { gotoNext, cancel }
}
