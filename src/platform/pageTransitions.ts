import { attempt } from './attempt'
import { pageGlobal } from './pageGlobals'

interface TransitionPlugin {
  slide(options: object, done: () => void, failed: () => void): void
  executePendingTransition(done: () => void, failed: () => void): void
}

const plugin = () =>
  pageGlobal<{ nativepagetransitions?: TransitionPlugin }>('plugins')?.nativepagetransitions
const ignore = () => undefined
const UNTIL_RELEASED = -1

/** Takes a screenshot and shows it over the page. `releaseSlide` then slides it away from the new screen. */
export function holdSlide(direction: 'left' | 'right'): void {
  const options = {
    direction,
    duration: 200,
    iosdelay: UNTIL_RELEASED,
    androiddelay: UNTIL_RELEASED,
    fixedPixelsTop: 0,
  }
  attempt(() => plugin()?.slide(options, ignore, ignore))
}

export function releaseSlide(): void {
  attempt(() => plugin()?.executePendingTransition(ignore, ignore))
}
