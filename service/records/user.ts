import type { User } from '@/shell/records/user'
import type { Account } from './account'
import { daysAgo } from './moments'
import { coupleName, type Profile } from './profile'

const joined = { new: 0, halfway: 20, settled: 200 }

export const registryPath = ({ names: [[first], [second]] }: Profile) => `${first}and${second}`.toLowerCase()

export function createUser(profile: Profile, account: Account): User {
  const { progress, names, usesSite } = profile
  const [[first_name, last_name]] = names
  const created_at = daysAgo(joined[progress])
  return {
    id: account.id,
    origin: 'web',
    affiliate_id: null,
    rid: 90_000 + account.id,
    first_name,
    last_name,
    username: account.email,
    path: progress === 'new' ? null : registryPath(profile),
    creation: created_at,
    setup_completed_at: created_at,
    published: progress === 'settled' ? 1 : 0,
    login: daysAgo(0),
    domain: null,
    partnerid: 0,
    hide: 0,
    disabled: 0,
    name: coupleName(profile),
    email: account.email,
    timezone: null,
    locale: profile.countrycode === 'GB' ? 'en_GB' : 'en_US',
    user_group_id: null,
    avatar: null,
    updated_at: daysAgo(0),
    email_verified_at: progress === 'new' ? null : created_at,
    fraud_status: progress === 'settled' ? 'VERIFIED' : null,
    created_at,
    mfa_method: null,
    use_site: usesSite ? 1 : 0,
  }
}
