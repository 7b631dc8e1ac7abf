/*
 * Mounts the whole app at a given path, with an in-memory history and a phone or wide window, so
 * that a test can work with a complete screen.
 */
import { render } from '@testing-library/vue'
import { getActivePinia } from 'pinia'
import { createMemoryHistory } from 'vue-router'
import AppRoot from '@/app/frame/AppRoot.vue'
import { createRegistryRouter } from '@/app/frame/router/router'

const PHONE = 390
const WIDE = 1280

export function resizeTo(width: number): void {
  window.innerWidth = width
  window.dispatchEvent(new Event('resize'))
}

/** Renders a screen of the registry app with its layout. */
export async function openRegistryApp(path: string, { isPhone = true } = {}) {
  resizeTo(isPhone ? PHONE : WIDE)
  const router = createRegistryRouter(createMemoryHistory())
  // The route is settled before the render, so the app starts on the wanted screen.
  await router.push(path)
  const view = render(AppRoot, { global: { plugins: [getActivePinia()!, router] } })
  return { ...view, router }
}
