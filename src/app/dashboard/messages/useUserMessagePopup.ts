/*
 * Picks the first message that suits the couple, shows it and dismisses it at the server. The
 * choice needs the messages, the user and the site fields, so these are loaded first.
 */
import { computed, ref } from 'vue'
import {
  EVENT_TYPE_ANNIVERSARY,
  EVENT_TYPE_OTHER,
  EVENT_TYPE_WEDDING,
  USER_MESSAGE_PAYMENTS_POPUP_2023,
} from '@/shell/appConstants'
import { OUTDATED, useLatest } from '@/shell/guards/useAction'
import { useSiteStore } from '../../store/site'
import { useUserStore } from '../../store/user'
import { useUserMessagesStore } from '../../store/user_messages'

/** Each visit shows at most one message from the server. */
export function useUserMessagePopup() {
  const messages = useUserMessagesStore()
  const site = useSiteStore()
  const user = useUserStore()
  const { latest } = useLatest()
  const popupModalKey = ref('')

  // Both fields are needed to decide about the payments message; if either is empty, the site is
  // loaded again.
  const hasPopupSuppressionSiteFields = () => Boolean(site.registry_type && site.life_event)

  /** The payments message does not apply to these couples, so it is skipped, but not marked as seen. */
  function isSuppressedRegistryCase(): boolean {
    const event = site.life_event?.toUpperCase() ?? ''
    return (
      site.registry_type?.toUpperCase() === EVENT_TYPE_OTHER &&
      [EVENT_TYPE_WEDDING, EVENT_TYPE_ANNIVERSARY].includes(event)
    )
  }

  async function incrementUserMessages(): Promise<void> {
    try {
      const loads = [messages.load(), user.ensure()]
      if (!hasPopupSuppressionSiteFields()) loads.push(site.load())
      // Leaving during the loads ends here, before the dismissal, so the message stays for the
      // next visit.
      if ((await latest(Promise.all(loads))) === OUTDATED) return

      const popupKeys = messages.user_messages.filter(
        (key) => key !== USER_MESSAGE_PAYMENTS_POPUP_2023 || !isSuppressedRegistryCase(),
      )
      // Set before the dismissal, so the popup does not wait for the server. If the dismissal
      // fails, the catch below closes it again.
      popupModalKey.value = popupKeys[0] ?? ''
      if (!popupModalKey.value) return
      await latest(messages.dismiss(popupModalKey.value))
    } catch (error) {
      console.error('incrementUserMessages failed:', error)
      popupModalKey.value = ''
    }
  }

  return {
    popupModalKey,
    showSetupRoad: computed(() => popupModalKey.value === USER_MESSAGE_PAYMENTS_POPUP_2023),
    incrementUserMessages,
    // Closes the popup locally; the server was told when the message was shown.
    dismissPopupModal: () => void (popupModalKey.value = ''),
  }
}
