import type { User } from '@/shell/records/user'
import type { Account } from './account'
import { daysAgo, daysSince } from './moments'
import type { Profile } from './profile'

/** The user, without the fields that `userReply` adds from other records. */
export type UserRecord = Omit<
  User,
  'id' | 'first_name' | 'last_name' | 'name' | 'username' | 'email' | 'locale' | 'hide' | 'use_site'
> & { rid: number; hide: 0 | 1; use_site: 0 | 1 }

const joined = { new: 0, halfway: 20, settled: 200 }

const registryPath = ({ names: [[first], [second]] }: Profile) => `${first}and${second}`.toLowerCase()

export function createUser(profile: Profile, account: Account): UserRecord {
  const { progress, usesSite } = profile
  const created_at = daysAgo(profile.since ? daysSince(profile.since) : joined[progress])
  return {
    origin: 'web',
    affiliate_id: null,
    rid: 90_000 + account.id,
    path: progress === 'new' ? null : registryPath(profile),
    creation: created_at,
    setup_completed_at: created_at,
    published: progress === 'settled' ? 1 : 0,
    login: daysAgo(0),
    domain: null,
    partnerid: 0,
    hide: 0,
    disabled: 0,
    timezone: null,
    user_group_id: null,
    avatar: null,
    updated_at: daysAgo(0),
    email_verified_at: progress === 'new' ? null : created_at,
    fraud_status: progress === 'settled' ? 'VERIFIED' : null,
    created_at,
    mfa_method: profile.twoFactor ?? null,
    use_site: usesSite ? 1 : 0,
  }
}
