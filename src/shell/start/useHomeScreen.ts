import { useEventListener } from '@vueuse/core'
import { onMounted, ref } from 'vue'
import { isAndroid, statusBar, whenReady } from '@/platform/device'
import { dropFocus } from '@/ui/dropFocus'
import { trackGAView } from '../native/trackGA'

export type Panel = 'home' | 'signin' | 'signup'

function trackScreenView(): void {
  trackGAView(`/${location.pathname.split('/').pop()}${location.hash}`)
}

/** A phone's keyboard takes half of the page; what is being typed into stays in sight. */
function keepFieldInSight(): void {
  const field = document.activeElement
  if (isAndroid() && field instanceof HTMLInputElement) field.scrollIntoView({ block: 'center' })
}

/** The start page's panels. Each has its fragment, so the phone's way back leads from one to the one before. */
export function useHomeScreen(first: Panel) {
  const panel = ref<Panel>('home')

  function reveal(next: Panel): void {
    if (next === 'home') statusBar.hide()
    else statusBar.show()
    panel.value = next
    trackScreenView()
    dropFocus()
  }
  function showHome(): void {
    location.replace('#home')
    reveal('home')
  }
  function showSignIn(): void {
    location.hash = 'signin'
    reveal('signin')
  }
  function followWayBack(): void {
    const shown = location.hash === '#signin' ? 'signin' : 'home'
    if (shown !== panel.value) reveal(shown)
  }

  function handleHomeScreen(): void {
    // Before that, a phone has neither a status bar nor anyone to report the view to.
    if (first === 'signin') void whenReady().then(showSignIn)
    else panel.value = first
  }

  onMounted(handleHomeScreen)
  useEventListener('popstate', followWayBack)
  useEventListener('resize', keepFieldInSight)
  return { panel, showHome, showSignIn }
}
