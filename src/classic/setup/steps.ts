import { NO_TRACE } from '@/shell/changes/confirmed'
import { reloadPage } from '@/shell/loads/reloadPage'
import type { SetupAnswers } from '@/shell/records/classicSetup'
import { App } from '../shell/app'
import { needsPaymentStep } from '../forms/paymentRules'
import { sendForm } from '../shell/requests/changes'
import { router } from '../shell/navigation/router'
import { isSetUpNow } from '../shell/start/appData'
import { invalidFields } from './rules'
import { hasStartedSignup } from './useSignup'

/** Whether the couple starts with a sample registry. */
function usingSample(): boolean {
  const { sampleRegistry, sampleRegistryItem, regitems, partner } = App.userData
  return Boolean(sampleRegistry || sampleRegistryItem || (regitems.list.length && !partner))
}

/** The id of the chosen sample. An item takes precedence over a whole registry. */
export function sampleFields(): { sampleitemid?: string; sampleid?: string } {
  const { sampleRegistry, sampleRegistryItem } = App.userData
  if (sampleRegistryItem) return { sampleitemid: sampleRegistryItem }
  return sampleRegistry ? { sampleid: sampleRegistry } : {}
}

/** Reads the sample from the hash ("setup/sampleregistry/12") and continues with the plain hash. */
export function checkSampleRegistry(argument: string): void {
  const [kind, id] = argument.split('/')
  if (kind === 'sampleregistryitem') App.userData.sampleRegistryItem = id
  else if (kind === 'sampleregistry') App.userData.sampleRegistry = id
  else return
  router.replaceHash('setup')
}

/** Returns the answers for a later step. If those of the first step are missing or invalid, it redirects there. */
export function requireAnswers(): SetupAnswers | undefined {
  const { setupData } = App.userData
  if (setupData && !invalidFields(setupData).length) return setupData
  router.replaceHash('setup')
  return undefined
}

/** The second step; `undefined` if the first one completes the sign-up. */
export function nextStep({ type, currency }: Pick<SetupAnswers, 'type' | 'currency'>): string | undefined {
  if (type === 'h' && !usingSample()) return 'setup/theme'
  return needsPaymentStep(currency, App.userData.geo.country) ? 'setup/payments' : undefined
}

async function sendUnlessSetUp(step: 'registry' | 'destination', answers: object): Promise<void> {
  const isDone = await isSetUpNow()
  // The sign-up contains all answers. While it is running, the record can show it before its response has arrived.
  if (hasStartedSignup()) return
  // The partner has completed the set-up on another phone. This opens the finished registry.
  if (isDone) return reloadPage()
  await sendForm(`/users/setup/${step}`, answers, { ifLost: NO_TRACE })
}

/** Sends the answers of a step. After the sign-up, they would replace newer ones, such as the page's URL. */
export const sendAnswers = (...answers: Parameters<typeof sendUnlessSetUp>) =>
  void sendUnlessSetUp(...answers).catch(console.error)

/** Stores the answers for the later steps. They are also sent to the server, in case the couple does not finish. */
export function saveSetupState(answers: SetupAnswers): void {
  App.userData.setupData = { ...App.userData.setupData, ...answers }
  const { names1, names2, location, date, currency, type, trip, nights, registry, path, signup_pw2 } = answers
  const body = {
    names1,
    names2,
    location,
    date,
    country: App.userData.geo.country,
    currency,
    type,
    trip,
    nights,
    registry,
    path,
    expectResponse: 0,
    ...(signup_pw2 ? { signup_pw2 } : {}),
    ...sampleFields(),
  }
  sendAnswers('registry', body)
}
