import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import { seenBars } from '@/shell/bars/seenBars'
import { FRAUD_STATUS_STRIPE_VERIFIED, FRAUD_STATUS_VERIFIED } from '@/shell/appConstants'
import { CANNOT_TELL } from '@/shell/changes/confirmed'
import { sessionHasEnded } from '@/shell/changes/traces'
import { hasError, RefusedError } from '@/shell/failures'
import { readAs, isRecord, isSet, isText, nullable, shape } from '@/shell/guards/shape'
import { momentOf } from '@/shell/days'
import { now } from '@/shell/now'
import type { LegalName } from '@/shell/records/payments'
import { user, userLinks } from '@/shell/records/user'
import { WV } from '@/shell/session/wv'
import { sendChange } from '../requests/changes'
import { hydrate, type ReplyEnvelope } from '../requests/resources'
import { useResource } from '../requests/useResource'

const NEW_ACCOUNT_WAIT = 96 * 60 * 60 * 1000
const CONVERSION_TIME_LIMIT = 120_000

const hasAccount = shape({ user: nullable(user.check) })

export const useUserStore = defineStore('user', () => {
  const state = reactive({
    ...user.empty(),
    ...userLinks.empty(),
    // Until the record has loaded, the bars look as on the previous page.
    use_site: seenBars().hasHelloBar ? 0 : 1,
  })

  function store({ data }: ReplyEnvelope): boolean {
    const { user: account } = readAs(data, hasAccount, 'a reply with user')
    const links = readAs(data, userLinks.check, 'the links of a user')
    if (account)
      hydrate(state, { ...user.empty(), ...account, use_site: Number(account.use_site ?? state.use_site) })
    hydrate(state, { ...userLinks.empty(), ...links })
    return Boolean(account)
  }

  const resource = useResource('user', state, { path: () => `/users/${WV.user_id}`, store })

  const identityVerified = computed(
    () => state.fraud_status === FRAUD_STATUS_VERIFIED || state.fraud_status === FRAUD_STATUS_STRIPE_VERIFIED,
  )

  return {
    ...toRefs(state),
    ...resource,
    emailVerified: computed(() => isSet(state.email_verified_at)),
    hasHashTag: computed(() => Boolean(state.path)),
    identityVerified,
    readyToRedeem: computed(() => now.value - momentOf(state.created_at) > NEW_ACCOUNT_WAIT),

    async resendEmailVerification(): Promise<void> {
      await sendChange('/users/settings/contact-info/resend-email-verification', undefined, {
        ifLost: CANNOT_TELL,
      })
    },

    /** Hides the couple's page from search engines. */
    async setHidden(isHidden: boolean): Promise<void> {
      await sendChange('/users/registry/hide', new URLSearchParams({ hide: isHidden ? '1' : '0' }), {
        ifLost: { reload: resource.load, isMade: () => state.hide === isHidden },
      })
      state.hide = isHidden
      void resource.refresh()
    },

    /** Returns the client secret for the identity check, or `undefined` if the server has decided without one. */
    async startVerification(name: LegalName): Promise<string | undefined> {
      const reply = await sendChange('/users/verify-identity', name, {
        expect: isRecord,
        ifLost: { reload: resource.load, isMade: () => identityVerified.value },
      })
      if (!reply) return undefined
      if (hasError(reply)) throw new RefusedError(reply)
      const { verified_status, client_secret } = readAs(reply.data, isRecord, 'a verification')
      if (!isSet(verified_status)) return readAs(client_secret, isText, 'the secret of an identity check')
      await resource.load()
    },

    async closeAccount(answers: { txt_deactivate: string; select_reason: string }): Promise<void> {
      const reply = await sendChange('/users/close-account', answers, {
        ifLost: sessionHasEnded(resource.load),
      })
      // This route reports errors as plain text with status 200.
      if (isText(reply) && !['', 'success'].includes(reply)) throw new RefusedError(reply)
    },

    /** Converts the classic registry page into a website. This changes all data, so the page is reloaded. */
    async convertToWebsite(): Promise<void> {
      await resource.loadAnew()
      // The partner may have converted it on another phone, and changed the website since.
      if (state.use_site === 1) return
      await sendChange('/users/runSiteConversionJob', undefined, {
        method: 'get',
        timeout: CONVERSION_TIME_LIMIT,
        ifLost: { reload: resource.load, isMade: () => state.use_site === 1 },
      })
    },
  }
})
