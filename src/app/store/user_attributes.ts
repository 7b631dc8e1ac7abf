import { defineStore } from 'pinia'
import { computed } from 'vue'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { isSet } from '@/shell/guards/shape'
import { isUserAttribute } from '@/shell/records/couple'
import { WV } from '@/shell/session/wv'
import { askForData, sendChange } from '../requests/changes'
import { useListResource } from '../requests/useListResource'
import { useUserStore } from './user'

export type SeenMark = 'honeymoon-hub-cta' | 'design-site' | 'download-qr-cta' | 'setup-rsvp'

/** Flags about the couple: completed steps, dismissed hints. */
export const useUserAttributesStore = defineStore('user_attributes', () => {
  const list = useListResource('user_attributes', isUserAttribute)
  const user = useUserStore()
  const hasAttribute = (key: string) =>
    list.user_attributes.value.some(({ attribute_key }) => attribute_key === key)
  const valueOf = (key: string) =>
    list.user_attributes.value.find(({ attribute_key }) => attribute_key === key)?.attribute_value
  const hasSharedActivity = computed(() => hasAttribute('HAS_SHARED_ACTIVITY'))
  let lookingForShares: Promise<void> | undefined

  async function lookForShares(): Promise<void> {
    const { updated } = await askForData('/users/resources/has_shared_activity_updated')
    if (isSet(updated)) await list.refresh()
  }

  return {
    ...list,
    hasAttribute,
    hasSharedActivity,
    hasSeenRsvpPopup: computed(() => Boolean(Number.parseInt(String(valueOf('USER_SEEN_RSVP_POPUP')), 10))),
    pendingMfaMethod: computed(() => String(valueOf('PENDING_2FA_VERIFICATION') ?? '').toUpperCase()),
    hasFinishedChecklist: computed(() => hasAttribute('HAS_FINISHED_CHECKLIST')),
    hiddenFromSearchEngines: computed(() => user.hide),

    /**
     * Records that a call to action was used. The local list stays unchanged, so that the next one does not appear at
     * once.
     */
    async markSeen(mark: SeenMark): Promise<void> {
      const path = `/users/resources/set-${mark}-attribute`
      await sendChange(path, { user_id: WV.user_id }, { outlivesPage: true, ifLost: NO_TRACE })
    },

    async markChecklistFinished(): Promise<void> {
      await sendChange(
        '/users/resources/set-finished-checklist-attribute',
        {},
        { outdatesNothing: true, ifLost: NO_TRACE },
      )
    },

    async markFeeFreeAnnouncementRead(): Promise<void> {
      const path = '/users/user-attributes/set-paypal-converted-to-conversion-popup-viewed'
      await sendChange(path, {}, { outlivesPage: true, ifLost: NO_TRACE })
    },

    /** Never throws. After a failure the introduction is shown once more. */
    async markRsvpPopupSeen(): Promise<void> {
      await Promise.allSettled([
        sendChange('/users/user-attributes/set-user-seen-rsvp-popup', undefined, { ifLost: NO_TRACE }),
      ])
    },

    /** Records that the couple has copied its page's URL, which counts as sharing it. Never throws. */
    async reportCopiedAddress(activity = 'share_dashboard_copy_url'): Promise<void> {
      try {
        await sendChange('/users/resources/userlog', { activity }, { ifLost: NO_TRACE })
        if (!hasSharedActivity.value) await list.refresh()
      } catch (error) {
        console.debug('The copied address is not counted:', error)
      }
    },

    /** The server can record a share late, so the attributes are reloaded. */
    async reloadUserAttributesIfNoSharedActivity(): Promise<void> {
      if (hasSharedActivity.value) return
      // Shared by several tiles that call it at the same time.
      lookingForShares ??= lookForShares().finally(() => (lookingForShares = undefined))
      await lookingForShares
    },
  }
})
