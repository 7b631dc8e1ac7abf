import type { Router } from 'vue-router'
import { goTo } from '@/shell/pages'
import { NOT_FOUND } from '../routing/routeMeta'
import { classicScreen } from '../../addresses/screens'

export interface Screen {
  /** Where the router goes; missing when the classic pages have the screen. */
  route?: string
  /** What a link to the screen shows as its address. */
  href: string
}

/** Finds a screen by its path, with or without a leading "/", whichever generation of pages has it; "#" is home. */
export function findScreen(router: Router, to: string): Screen {
  const path = to.replace(/^[/#]/, '')
  const route = `/${path}`
  const { meta, href } = router.resolve(route)
  const targetsWV2 = meta.name !== NOT_FOUND && !meta.preferWV1Link
  return targetsWV2 ? { route, href } : { href: classicScreen(path) }
}

export function openScreen(router: Router, to: string): void {
  const { route, href } = findScreen(router, to)
  if (route === undefined) return goTo(href)
  window.scrollTo(0, 0)
  void router.push(route)
}

/** A press that the browser handles itself: open in a new tab, save, a press that someone took back. */
export function isForBrowser(press: MouseEvent): boolean {
  return (
    press.defaultPrevented ||
    press.button !== 0 ||
    press.metaKey ||
    press.ctrlKey ||
    press.shiftKey ||
    press.altKey
  )
}
