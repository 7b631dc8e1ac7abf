import { computed, shallowReactive, watch } from 'vue'
import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { takingTurns } from '@/shell/changes/takingTurns'
import { holdsFields } from '@/shell/changes/traces'
import { RefusedError, replyOf } from '@/shell/failures'
import { CalledOffError } from '@/shell/forms/useSaving'
import { backToThisScreen } from '@/shell/linkedScreen'
import { goTo } from '@/shell/pages'
import { noteSessionEnd } from '@/shell/session/sessionEnd'
import { signUserOut } from '@/shell/session/signOut'
import { useClassicSaving } from '../../forms/useClassicSaving'
import { App } from '../../shell/app'
import { sendForm } from '../../shell/requests/changes'
import { numberRequest } from '../../shell/requests/wholeRecords'
import { reloadUserData } from '../../shell/start/appData'
import { getString } from '../../shell/texts'
import { dataOf, withChanges, type DesignData, type Step } from './choices'

/**
 * Choices that are still being saved, in the order they were made. They are kept outside the screen, so that it shows
 * them again if the couple returns meanwhile.
 */
const underWay = shallowReactive<Partial<DesignData>[]>([])
const inTurn = takingTurns()

const savedData = () => dataOf(App.userData.designselection)

function leaveForLogIn(): void {
  noteSessionEnd()
  if (App.isApp) signUserOut(backToThisScreen())
  else goTo(`/login?r=timeout&nextpage=${encodeURIComponent(location.href)}`)
}

/** The server reports an ended session with status 200. */
function refuseSignedOut(reply: unknown): void {
  if (reply === getString('js_must_be_logged_in')) throw new RefusedError(reply)
}

async function takeStep({ path, method = 'get', data, changes }: Step): Promise<void> {
  const store = numberRequest('designselection')
  await sendForm(path, data, {
    method,
    read: refuseSignedOut,
    ifLost: holdsFields(reloadUserData, savedData, changes),
  })
  store(withChanges(App.userData.designselection, changes))
}

async function takeSteps(steps: Step[]): Promise<void> {
  try {
    for (const step of steps) await takeStep(step)
  } catch (error) {
    if (replyOf(error) === getString('js_must_be_logged_in')) {
      leaveForLogIn()
      throw new CalledOffError()
    }
    // Part of a choice may have been saved, so the record is reloaded to show the actual state.
    await arrivesSoon(reloadUserData())
    throw error
  }
}

/** The chosen design and the state of saving. A failed choice is reverted without affecting the others. */
export function useDesign(onSettled: () => void) {
  const { save, toast } = useClassicSaving({ keepsErrors: true })
  const data = computed<DesignData>(() => Object.assign(savedData(), ...underWay))

  async function choose(steps: Step[]): Promise<void> {
    const changes = Object.assign({}, ...steps.map((step) => step.changes)) as Partial<DesignData>
    underWay.push(changes)
    await save(() =>
      inTurn(() => takeSteps(steps)).finally(() => underWay.splice(underWay.indexOf(changes), 1)),
    )
  }

  watch(
    () => underWay.length,
    (count) => {
      if (count > 0) return
      onSettled()
      // The partner may have changed another part of the design, which the preview shows now.
      void arrivesSoon(reloadUserData())
    },
  )

  return { data, choose, toast }
}
