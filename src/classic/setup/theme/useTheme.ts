import { computed, ref, shallowRef, watch } from 'vue'
import type { Destination, SetupAnswers } from '@/shell/records/classicSetup'
import { App } from '../../shell/app'
import { needsPaymentStep } from '../../forms/paymentRules'
import { intercomClient } from '../../shell/tools/intercomClient'
import { router } from '../../shell/navigation/router'
import { getString } from '../../shell/texts'
import { keepAnswers, tripTypes } from '../answers'
import { signupBody } from '../signupBody'
import { sendAnswers } from '../steps'
import { useSignup } from '../useSignup'

/** The second step of the set-up: the destination and the kind of the honeymoon. */
export function useTheme() {
  const { signUp, ...saving } = useSignup()
  const trips = tripTypes()
  const { setupData: earlier, designselection, registryType } = App.userData
  const saved = earlier?.theme ?? designselection.theme
  const theme = ref(trips[saved] ? saved : 0)
  /** Restores the answer when the couple returns from another step. */
  const knownDestination = earlier?.destination?.destination ?? registryType.text_destination
  const notSure = ref(earlier?.isDestinationOpen ?? false)
  const place = shallowRef<Destination>()
  const destinationError = ref<string>()
  /** The destination is being typed or looked up. Continue waits for it. */
  let isHeld = false
  /** Continue was pressed meanwhile. Another answer cancels this, because the couple is not done yet. */
  let isWaiting = false

  const isLastStep = computed(
    () => !needsPaymentStep(App.userData.setupData?.currency ?? '', App.userData.geo.country),
  )

  function showDestinationError(): void {
    const isKnown = notSure.value || place.value?.destination
    destinationError.value = isKnown ? undefined : getString('please_enter_destination')
    if (isKnown) saving.submitError.value = ''
  }

  async function finish(answers: SetupAnswers): Promise<void> {
    if (!(await signUp(signupBody('theme', answers)))) return
    intercomClient.updateCurrency()
    intercomClient.updateDestination(place.value)
  }

  function goOn(): void {
    const { setupData } = App.userData
    if (!setupData) return
    const trip = trips[theme.value]?.templateid ?? setupData.trip
    const answers = { ...setupData, trip, theme: theme.value, destination: place.value }
    if (isLastStep.value) return void finish(answers)
    App.userData.setupData = answers
    sendAnswers('destination', { destination: place.value, theme: theme.value })
    router.gotoHash('setup/payments')
  }

  function submitOrContinue(checksDestination = true): void {
    if (saving.isSubmitting.value || saving.isSaved.value) return
    if (checksDestination && isHeld) {
      isWaiting = true
      // Removes the focus from the field, which starts the look-up. On iPhones a pressed button does not take the
      // focus.
      if (document.activeElement instanceof HTMLInputElement) document.activeElement.blur()
    } else if (!checksDestination || notSure.value || place.value?.country) {
      goOn()
    } else {
      destinationError.value = saving.submitError.value = getString('please_enter_destination')
    }
  }

  watch([theme, notSure], () => {
    isWaiting = false
    keepAnswers({ theme: theme.value, isDestinationOpen: notSure.value })
  })

  return {
    trips,
    theme,
    knownDestination,
    notSure,
    destinationError,
    isLastStep,
    toast: saving.toast,
    submitOrContinue,
    hold(): void {
      isHeld = true
      isWaiting = false
    },
    /** The field can still have the focus when Back is pressed. */
    keepDestination: (destination: Destination) => keepAnswers({ destination }),
    settle(settled: Destination): void {
      place.value = settled
      keepAnswers({ destination: settled })
      showDestinationError()
      isHeld = false
      if (!isWaiting) return
      isWaiting = false
      submitOrContinue()
    },
    changeNotSure(isNotSure = false): void {
      notSure.value = isNotSure
      showDestinationError()
    },
  }
}
