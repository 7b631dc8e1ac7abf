import { computed } from 'vue'
import { WV } from '@/shell/session/wv'
import { useCouple } from '../../common/useCouple'
import { useScreenLoad } from '../../common/useScreenLoad'
import { useUserStore } from '../../store/user'
import { useMessageKind } from './messageRoutes'
import { emailTemplate, reminderTemplate } from './templates'

/** The initial text for the route's kind of e-mail; empty until the links of a reminder have loaded. */
export function useMessageTemplate() {
  const kind = useMessageKind()
  const user = useUserStore()
  const couple = useCouple()
  const { isLoading, isCovered, loadData } = useScreenLoad([user])

  const template = computed(() => {
    const registrantNames = couple.firstNames.join(' and ')
    if (kind === 'email')
      return emailTemplate(registrantNames, user.username ?? WV.username ?? '', couple.isAnniversary)
    if (isCovered.value || !user.rsvp_url || !user.path) return null
    return reminderTemplate(registrantNames, user.rsvp_url, user.path, couple.isAnniversary)
  })

  async function loadForRsvp(): Promise<void> {
    if (kind === 'rsvp' && (await loadData()) && !template.value)
      console.error('Missing required data: rsvp disabled or user unpublished')
  }

  return { template, isLoading, loadForRsvp }
}
