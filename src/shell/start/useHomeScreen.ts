import { useEventListener } from '@vueuse/core'
import { onMounted, ref } from 'vue'
import { isAndroid, statusBar, whenReady } from '@/platform/device'
import { dropFocus } from '@/ui/keptFocus'
import { trackGAView } from '../native/trackGA'

export type Panel = 'home' | 'signin' | 'signup'

function trackScreenView(): void {
  trackGAView(`/${location.pathname.split('/').pop()}${location.hash}`)
}

/** Scrolls the focused field into view when the keyboard opens. */
function keepFieldInSight(): void {
  const field = document.activeElement
  if (isAndroid() && field instanceof HTMLInputElement) field.scrollIntoView({ block: 'center' })
}

/** The panels of the start page. Each has its own URL fragment, so that Back returns to the previous one. */
export function useHomeScreen(first: Panel) {
  const panel = ref<Panel>('home')

  /** Changing the fragment can call this before `showHome` and `showSignIn` do. */
  function reveal(next: Panel): void {
    if (next === panel.value) return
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
    reveal(location.hash === '#signin' ? 'signin' : 'home')
  }

  function handleHomeScreen(): void {
    // Waits for the phone, because the status bar and the analytics plugin are not available earlier.
    if (first === 'signin') void whenReady().then(showSignIn)
    else panel.value = first
  }

  onMounted(handleHomeScreen)
  useEventListener('popstate', followWayBack)
  useEventListener('resize', keepFieldInSight)
  return { panel, showHome, showSignIn }
}
