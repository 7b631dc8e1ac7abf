import { replacePage } from '@/shell/pages'

/**
 * Leaves for the registry ("/our-registry/dashboard"). Takes this page's place in the history: the way back
 * must not lead into a sign-up or a choice that is done.
 */
export function goToRegistryPath(path: string): void {
  replacePage('registry-app', { screen: path.replace(/^\/our-registry\/?/, '') })
}
