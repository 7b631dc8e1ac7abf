import { defineAsyncComponent, type Component } from 'vue'
import LoadingContainer from '../shell/screen/LoadingContainer.vue'
import ScreenFailed from './ScreenFailed.vue'
import { screens, type ScreenName } from './screens'

const known = new Map<ScreenName, Component>()

const load = async (name: ScreenName) => ((await screens[name]()) as { default: Component }).default

/** Fetches a screen while the page waits for its data, so that both are rendered together. */
export async function fetchScreen(name: ScreenName): Promise<void> {
  try {
    const screen = await load(name)
    if (!known.has(name)) known.set(name, screen)
  } catch (error) {
    console.debug('This screen is fetched again when it is shown:', error)
  }
}

/** Returns the same component for the same screen, so that it keeps its state when only the argument changes. */
export function screenOf(name: ScreenName): Component {
  const screen =
    known.get(name) ??
    defineAsyncComponent({
      loader: () => load(name),
      loadingComponent: LoadingContainer,
      errorComponent: ScreenFailed,
    })
  known.set(name, screen)
  return screen
}
