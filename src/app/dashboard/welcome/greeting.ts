import { momentOf } from '@/shell/days'
import type { User } from '@/shell/records/user'

const DAY = 24 * 60 * 60 * 1000

/** On the day of the set-up a couple is not yet "back". */
export function isNewUser({
  setup_completed_at,
  login,
}: Pick<User, 'setup_completed_at' | 'login'>): boolean {
  if (!setup_completed_at || !login) return true
  return momentOf(login) - momentOf(setup_completed_at) <= DAY
}
