import { toRaw } from 'vue'
import { mobileAnalytics, productAnalytics, webTag } from '@/platform/tracking/analytics'
import { openOutside } from '@/platform/browser'
import { part, text } from '@/shell/guards/defineRecord'
import { readAs, shape, type Checked } from '@/shell/guards/shape'
import { RefusedError, replyOf } from '@/shell/failures'
import { useAction } from '@/shell/guards/useAction'
import { backToThisScreen } from '@/shell/linkedScreen'
import { isFinal, loadAgain } from '@/shell/loads/loadAgain'
import { loadCurrent, type LoadOptions } from '@/shell/loads/loadCurrent'
import { replacePage } from '@/shell/pages'
import { startFields, type ClassicAppData } from '@/shell/records/classic'
import { isGifts, type ClassicGifts } from '@/shell/records/classicGifts'
import { showRoadblock } from '@/shell/roadblock/roadblock'
import { noteSessionEnd } from '@/shell/session/sessionEnd'
import { signUserOut } from '@/shell/session/signOut'
import { takeStartReply } from '@/shell/startRequest'
import { App } from '../app'
import { jsTranslationStrings } from '../jsTranslationStrings'
import { applyUserClasses } from '../tools/bodyClasses'
import { router } from '../navigation/router'
import { addPageStyle } from '../tools/pageStyle'
import { formClient } from '../requests/clients'
import { numberReload } from '../requests/wholeRecords'
import { wrapAjax } from '../requests/wrapAjax'
import { isUserData } from './userData'

const BOOT_TIMEOUT = 30_000
const CODE_DUE = 'Needs 2FA'

export const isAppData = shape<ClassicAppData>({ ...startFields, userData: isUserData })
const isBootReply = shape({ appData: isAppData, styleData: part({ style: text }).check })

const roadblockTexts = {
  en: { retry: 'Retry', signOut: 'Sign Out & Try Again', contact: 'Contact Us' },
  es: {
    retry: 'Reintentarlo',
    signOut: 'Cerrar sesión y vuelve a intentarlo',
    contact: 'Contáctanos',
  },
}

/** Tells the analytics services whose page this is. */
function identifyUser(): void {
  const { userData, mixpanel_key } = App
  if (App.isApp && userData?.userid) {
    webTag('set', 'userId', userData.userid)
    mobileAnalytics.setUserId(userData.userid)
  }
  productAnalytics.start(mixpanel_key, userData?.userid)
}

let render: () => void | Promise<void> = () => undefined

/** Sets the function that renders the page after each load of its data. */
export function onAppData(draw: typeof render): void {
  render = draw
}

/** The newest list of gifts. Its mark is about the list in the couple's record. */
export async function fetchGifts(): Promise<ClassicGifts> {
  const { data } = await formClient.get<unknown>('/SendInfo/gifts_data')
  return { ...readAs(data, isGifts, 'the gifts'), needsRefresh: 0 }
}

/** The errors of loads that have brought everything but the gifts. */
const giftErrors = new WeakSet<Error>()
export const lacksOnlyGifts = (error: unknown) => error instanceof Error && giftErrors.has(error)

async function fetchAppData(): Promise<Checked<typeof isBootReply>> {
  const address = `/SendInfo/appuserdataandstyles?j=1&v=${App.version}`
  const keepNewer = numberReload()
  const data = await takeStartReply(
    wrapAjax(address),
    async () => (await formClient.get<unknown>(address, { timeout: BOOT_TIMEOUT })).data,
  )
  if (data === jsTranslationStrings.js_must_be_logged_in) throw new RefusedError(data, 401)
  const reply = readAs(data, isBootReply, 'the data of a classic page')
  const { userData } = reply.appData
  // Only the screens of the gifts wait for them.
  if (userData.gifts.needsRefresh && router.recognizedPath.startsWith('gifts')) {
    userData.gifts = await fetchGifts().catch((error: Error) => {
      giftErrors.add(error)
      throw error
    })
  }
  keepNewer(userData)
  return reply
}

let isOutdated = false
let isSetUp = false

let loads = 0
let newestStored = 0

async function loadUserData(options?: LoadOptions): Promise<void> {
  let number = 0
  const { appData } = await loadCurrent(() => {
    number = ++loads
    return fetchAppData()
  }, options)
  // Responses can arrive in another order.
  if (number < newestStored) return
  newestStored = number
  isSetUp = !appData.userData.needToSetupAccount
  const { needToSetupAccount, setupData, sampleRegistry, sampleRegistryItem, registryItemImages } =
    App.userData
  Object.assign(App.userData, appData.userData, {
    // The first-run set-up has further steps after the one that ends it for the server.
    needToSetupAccount,
    // The page notes these itself. A server may send them empty.
    setupData,
    sampleRegistry,
    sampleRegistryItem,
    registryItemImages,
  })
  isOutdated = false
}

const { run: catchUp } = useAction(() =>
  loadAgain(
    () => loadUserData({ timeout: 0 }),
    () => isOutdated,
  ),
)

/**
 * Reloads the couple's record without rendering the page again, so forms keep what was typed. After an error, the
 * load is repeated in the background, because all screens show this record.
 */
export async function reloadUserData(): Promise<void> {
  try {
    await loadUserData()
  } catch (error) {
    isOutdated = !isFinal(error)
    catchUp().catch((refusal: unknown) => console.debug('The record stays as it was:', refusal))
    throw error
  }
}

/** Whether the server counts the first-run set-up as completed. `App.userData` keeps its own flag. */
export async function isSetUpNow(): Promise<boolean> {
  await reloadUserData()
  return isSetUp
}

async function requestAppData(): Promise<void> {
  const { appData, styleData } = await fetchAppData()
  Object.assign(App, appData, { cloudDomain: appData.cloudDomain || App.wvHost })
  addPageStyle(styleData.style, App.wvHost)
  applyUserClasses()
  await render()
  identifyUser()
}

const isSignedOut = (error: unknown) => replyOf(error) === jsTranslationStrings.js_must_be_logged_in

async function loadAppData(): Promise<void> {
  try {
    await requestAppData()
  } catch (error) {
    if (isSignedOut(error)) {
      noteSessionEnd()
      signUserOut(backToThisScreen())
    } else if (replyOf(error) === CODE_DUE) replacePage('registry-app', { query: backToThisScreen() })
    else throw error
    // The page is being left. Never resolves, so that callers do not continue without the data.
    await new Promise(() => undefined)
  }
}

let recovery: Promise<void> | undefined

function offerRetry(): Promise<void> {
  recovery ??= new Promise((resolve) => {
    showRoadblock(
      async () => {
        await loadAppData()
        recovery = undefined
        resolve()
      },
      {
        texts: roadblockTexts[localStorage.getItem('lang') === 'es_US' ? 'es' : 'en'],
        contact: () => openOutside(`${App.wvHost}ContactUs`),
        staysUntilRetried: true,
      },
    )
  })
  return recovery
}

/**
 * Loads the couple's data and renders the page. After an error it offers "Retry", and resolves only once a load has
 * succeeded.
 */
export async function getAppData(): Promise<void> {
  try {
    await loadAppData()
  } catch (error) {
    console.error(error)
    await offerRetry()
  }
}

/** On the web site, the page already contains the data. If it is malformed, it is loaded as in the app. */
export async function takePageData(): Promise<void> {
  try {
    Object.assign(App, readAs(toRaw(App), isAppData, 'the data of a classic page'))
  } catch (error) {
    console.error(error)
    return getAppData()
  }
  identifyUser()
  applyUserClasses()
  await render()
}
