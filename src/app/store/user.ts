import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import { expectShape, isRecord } from '@/shell/guards/shape'
import { momentOf } from '@/shell/days'
import type { User } from '@/shell/records/user'
import { WV } from '@/shell/session/wv'
import { hydrate, type ReplyEnvelope } from '../requests/resources'
import { useResource } from '../requests/useResource'

const NEW_ACCOUNT_WAIT = 96 * 60 * 60 * 1000

interface UserState extends User {
  rsvp_url: string | null
  rsvp_form_link: string | null
  rsvp_collector_url: string | null
  is_anniversary_event: boolean
}

const emptyUser = (): UserState => ({
  id: null,
  origin: null,
  affiliate_id: null,
  rid: null,
  first_name: null,
  last_name: null,
  username: null,
  path: null,
  creation: null,
  setup_completed_at: null,
  published: null,
  login: null,
  domain: null,
  partnerid: null,
  hide: null,
  disabled: null,
  name: null,
  email: null,
  timezone: null,
  locale: null,
  user_group_id: null,
  avatar: null,
  updated_at: null,
  email_verified_at: null,
  fraud_status: null,
  created_at: null,
  mfa_method: null,
  use_site: 1,
  rsvp_url: null,
  rsvp_form_link: null,
  rsvp_collector_url: null,
  is_anniversary_event: false,
})

export const useUserStore = defineStore('user', () => {
  const state = reactive(emptyUser())

  function store({ data }: ReplyEnvelope): boolean {
    const reply = expectShape(data, isRecord, 'a reply with user')
    const { user, rsvp_url, rsvp_form_link, rsvp_collector_url, is_anniversary_event } = reply
    if (isRecord(user)) {
      // The service sends the flag as a number or as a text; "0" must not count as set.
      hydrate(state, 'use_site' in user ? { ...user, use_site: Number(user.use_site) } : user)
    }
    hydrate(state, {
      rsvp_url: rsvp_url ?? null,
      rsvp_form_link: rsvp_form_link ?? null,
      rsvp_collector_url: rsvp_collector_url ?? null,
      is_anniversary_event: is_anniversary_event ?? false,
    })
    return isRecord(user)
  }

  const resource = useResource('user', state, { path: () => `/users/${WV.user_id}`, store })

  return {
    ...toRefs(state),
    ...resource,
    emailVerified: computed(() => Boolean(state.email_verified_at)),
    hasHashTag: computed(() => Boolean(state.path)),
    firstName: computed(() => state.first_name),
    lastName: computed(() => state.last_name),
    siteUser: computed(() => state),
    mfaMethod: computed(() => state.mfa_method),
    userEmail: computed(() => state.username),
    fraudStatus: computed(() => state.fraud_status),
    readyToRedeem: computed(() => Date.now() - momentOf(state.created_at) > NEW_ACCOUNT_WAIT),
    isAnniversaryEvent: computed(() => state.is_anniversary_event),
  }
})
