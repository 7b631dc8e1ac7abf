import { computed, ref, shallowRef, watch } from 'vue'
import { FRAUD_STATUS_FRAUD } from '@/shell/appConstants'
import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { isSurelyRefused } from '@/shell/failures'
import { CalledOffError } from '@/shell/forms/useSaving'
import { OUTDATED, useAction, useHasLeft, useLatest } from '@/shell/guards/useAction'
import { isFinal, loadAgain } from '@/shell/loads/loadAgain'
import { useReturn } from '@/shell/now'
import type { TurnedAwayReason } from '@/shell/turnedAway'
import { needsCode, useConfirmation } from '../../common/confirmation/useConfirmation'
import { useUserLoaded } from '../../common/useUserLoaded'
import { usePayoutsStore } from '../../store/payouts'
import { useUserStore } from '../../store/user'
import { turnAway } from './ways'

interface Options {
  /** The couple has closed the code dialog. */
  cancelVerify?: () => void
  /** The server makes this payout only once, so the screen also opens if the history cannot be loaded. */
  isUnique?: boolean
}

/**
 * Loads the terms for a payout screen, together with the history of payouts: one load at a time, with a one-time code
 * if the server requires it. After every payout, also that of another screen, and when the couple takes up the app again,
 * `askAnew` reloads the balance and the limits without resetting the form.
 */
export function useOffer<Offer>(
  askForOffer: () => Promise<Offer>,
  { cancelVerify, isUnique, askAnew }: Options & { askAnew?: () => Promise<Offer> } = {},
) {
  const payouts = usePayoutsStore()
  const { withCode, isAsking } = useConfirmation()
  const { latest } = useLatest()
  const hasLeft = useHasLeft()
  const offer = shallowRef<Offer>()
  const loadingError = ref(false)

  const { run: fetchOffer, busy } = useAction(async () => {
    const openScreen = () => (isUnique ? arrivesSoon(payouts.openScreen()) : payouts.openScreen())
    const askForAll = () => Promise.all([askForOffer(), openScreen()])
    const [terms] = await withCode(askForAll, { ask: 'if-refused', cancelVerify })
    offer.value = terms
    loadingError.value = false
  })

  const { run: fetchLater } = useAction(() =>
    loadAgain(fetchOffer, () => loadingError.value && !hasLeft()).catch(noteFailure),
  )

  function noteFailure(error: unknown): void {
    if (!(error instanceof CalledOffError)) console.error(error)
  }

  async function load(): Promise<void> {
    if (busy.value) return
    loadingError.value = false
    try {
      await fetchOffer()
    } catch (error) {
      noteFailure(error)
      loadingError.value = true
      if (!isFinal(error)) void fetchLater()
    }
  }

  async function refresh(): Promise<void> {
    if (payouts.isRunning || !offer.value || !askAnew) return
    const fresh = await latest(askAnew())
    if (fresh !== OUTDATED && !payouts.isRunning) offer.value = fresh
  }

  const { run: refreshLater } = useAction(() => loadAgain(refresh, () => !hasLeft()).catch(noteFailure))
  const keepUpToDate = () => refresh().catch(refreshLater)

  watch(() => payouts.isRunning, keepUpToDate)
  useReturn(keepUpToDate)

  const isLoading = computed(() => !offer.value && !loadingError.value && !isAsking.value)
  return { offer, isLoading, loadingError, isFetching: busy, load }
}

/** Whether the server does not offer this payout, so that loading it again is useless. */
export const isNotOffered = (error: unknown) => !needsCode(error) && isSurelyRefused(error) && isFinal(error)

/**
 * The same for payouts that need two-factor sign-in. Without it, if the server refuses the offer, or if `isKnownWay` is
 * false, this redirects to the gifts, where a note says why.
 */
export function useGatedOffer<Offer>(
  askForOffer: () => Promise<Offer>,
  { isKnownWay = true, ...options }: Options & { isKnownWay?: boolean } = {},
) {
  const user = useUserStore()
  const hasLeft = useHasLeft()
  const isTurnedAway = ref(false)
  let isUserFresh = false

  function leave(reason: TurnedAwayReason): never {
    if (!hasLeft()) turnAway(reason)
    isTurnedAway.value = true
    throw new CalledOffError()
  }

  async function askAtGate(): Promise<Offer> {
    // The partner may have set up two-factor sign-in since the user was loaded.
    if (!isUserFresh || !user.mfa_method) await user.load()
    isUserFresh = false
    if (user.fraud_status === FRAUD_STATUS_FRAUD) leave('account')
    if (!user.mfa_method) leave('two-factor')
    try {
      return await askForOffer()
    } catch (error) {
      if (!isNotOffered(error)) throw error
      console.error(error)
      return leave('unavailable')
    }
  }

  const { offer, isLoading, loadingError, isFetching, load } = useOffer(askAtGate, {
    ...options,
    askAnew: askForOffer,
  })
  if (!isKnownWay) turnAway('unavailable')
  const { failed: isUserLate } = useUserLoaded(() => {
    if (!isKnownWay || isFetching.value) return
    isUserFresh = true
    void load()
  })
  const hasFailed = computed(() => loadingError.value || (isUserLate.value && !isFetching.value))

  return {
    offer,
    isLoading: computed(() => isLoading.value || isTurnedAway.value),
    loadingError: computed(() => hasFailed.value && !isTurnedAway.value),
    load,
  }
}
