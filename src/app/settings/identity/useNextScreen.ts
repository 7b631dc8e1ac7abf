import { useRouter } from 'vue-router'
import { goTo } from '@/shell/pages'
import { classicScreen } from '../../addresses/screens'

/** The composer, for either kind of e-mail. */
export const isGuestEmail = (next: string) => next.startsWith('guest/message-guests/new-')

/** The ways off the verification page; `next` is the path of the page that asked for it. */
export function useNextScreen(next: string) {
  const router = useRouter()

  /** Never forward: the way back from there must not lead to this page again. */
  function gotoNext(): void {
    const cameFrom = router.options.history.state.back
    const isKnown = /^gifts\/(your-gift-cards|balance\/brands)$/.test(next) || isGuestEmail(next)
    if (isKnown && cameFrom !== `/${next}`) void router.replace(`/${next}`)
    else if (cameFrom) router.back()
    else void router.replace('/dashboard')
  }

  /** The gifts pages would send an unverified couple straight back here. */
  const cancel = () => (next.startsWith('gifts/') ? goTo(classicScreen('gifts')) : gotoNext())

  return { gotoNext, cancel }
}
