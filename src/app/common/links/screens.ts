import type { Router } from 'vue-router'
import { goTo } from '@/shell/pages'
import { NOT_FOUND } from '../routing/routeMeta'
import { classicScreen } from '../../addresses/screens'

export interface Screen {
  /** The target for the router; missing for a screen of the classic pages. */
  route?: string
  /** The `href` of a link to the screen. */
  href: string
}

/**
 * Finds a screen by its path, with or without a leading "/", in the registry app or on the classic pages. "#" is the
 * dashboard.
 */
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
