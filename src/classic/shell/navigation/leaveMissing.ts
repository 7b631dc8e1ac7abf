import { keepReason } from '@/shell/turnedAway'
import { router } from './router'

/** For the screen of an entry that does not exist: returns to the list, which says that the entry was deleted. */
export function leaveMissing(listHash: string): void {
  keepReason('deleted')
  router.replaceHash(listHash)
}
