import { useEventListener } from '@vueuse/core'
import { onMounted, type Ref } from 'vue'

/** In a low window, such as a phone in landscape, the page scrolls to the picture. */
export function useLowWindow(picture: Readonly<Ref<HTMLElement | null>>, roomNeeded: number): void {
  function showPicture() {
    if (!picture.value) return
    const top = picture.value.getBoundingClientRect().top + window.scrollY
    if (window.innerHeight > top + roomNeeded) window.scrollTo(0, 0)
    else picture.value.scrollIntoView()
  }

  onMounted(showPicture)
  useEventListener(window.matchMedia('(orientation: portrait)'), 'change', showPicture)
}
