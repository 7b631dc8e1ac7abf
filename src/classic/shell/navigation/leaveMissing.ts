import { keepReason } from '@/shell/turnedAway'
import { router } from './router'

/**
 * For the screen of an entry that does not exist: returns to the list, which says so. The entry was deleted, or the link
 * was meant for another couple.
 */
export function leaveMissing(listHash: string): void {
  keepReason('missing')
  router.replaceHash(listHash)
}
