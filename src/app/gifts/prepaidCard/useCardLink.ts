import { useTimeoutFn } from '@vueuse/core'
import { ref } from 'vue'
import { useHasLeft } from '@/shell/guards/useAction'
import { askForStatus, lookUpCard } from '../../store/shared/redemptionStatus'
import { usePayoutsStore } from '../../store/payouts'
import { leaveFor } from '../payout/ways'

const PAUSE = 2_000
const TIMEOUT = 5 * 60_000

/** Waits for the URL of a new prepaid card, and opens it as soon as the couple has asked for it. */
export function useCardLink(mastercardId: number) {
  const payouts = usePayoutsStore()
  const hasLeft = useHasLeft()
  const { start: retry } = useTimeoutFn(checkCardState, PAUSE, { immediate: false })
  const processing = ref(false)
  const hasGivenUp = ref(true)
  /** The payout has failed, and the money was returned to the balance. */
  const hasFailed = ref(false)
  let link: string | undefined
  let deadline = 0

  function startLooking(): void {
    // Without an id the status cannot be loaded.
    if (!mastercardId) return
    hasGivenUp.value = false
    deadline = Date.now() + TIMEOUT
    void checkCardState()
  }

  async function checkCardState(): Promise<void> {
    link = await lookUpCard(mastercardId).catch(() => undefined)
    if (hasLeft()) return
    const status = link ? 'paid' : await askForStatus(mastercardId).catch(() => undefined)
    if (hasLeft()) return
    hasFailed.value = status === 'failed'
    if (hasFailed.value) return payouts.refreshWallet()
    if (!link && Date.now() < deadline) return retry()
    if (link && processing.value) leaveFor(link)
    hasGivenUp.value = !link
    processing.value = false
  }

  function lookupForCard(): void {
    if (link) return leaveFor(link)
    if (hasGivenUp.value) startLooking()
    processing.value = !hasGivenUp.value
  }

  startLooking()
  return { processing, hasGivenUp, hasFailed, lookupForCard }
}
