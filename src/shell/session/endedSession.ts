import type { AxiosInstance } from 'axios'
import { isChangeRunning } from '../changes/running'
import { RefusedError, SessionEndedError, statusOf } from '../failures'
import { hasUnsavedWork, isEditing, leaveAnyway, mayDiscard } from '../forms/unsavedWork'
import { createGetString } from '../getString'
import { beforeSending } from '../http'
import { backToThisScreen } from '../linkedScreen'
import { pageLoad } from '../pageLoad'
import { openPage } from '../pages'
import { TOKEN_EXPIRED } from './expiredToken'
import { hasCoupleChanged } from './pageCouple'
import { pageSession } from './session'
import { isLeavingSession, noteLeaving, noteSessionEnd } from './sessionEnd'
import { forgetSession } from './signOut'

/** Some servers reject the CSRF token of an earlier session before they check whether there is another one. */
const SESSION_OVER = [401, TOKEN_EXPIRED]

const RELOADED = 'reloadedForSession'
const RELOAD_PAUSE = 30_000

const getString = createGetString(
  () => ({
    ended: {
      en_US: 'Your session has ended. Please log in again.',
      es_US: 'Su sesión ha terminado. Inicie sesión de nuevo.',
    },
    logInNow: {
      en_US:
        'Your session has ended, so this cannot be saved. Log in again now?\n\nUnsaved changes on this page are then lost. To keep a text, stay here and copy it first.',
      es_US:
        'Su sesión ha terminado, así que esto no se puede guardar. ¿Iniciar sesión de nuevo ahora?\n\nLos cambios sin guardar de esta página se perderán. Para conservar un texto, quédese aquí y cópielo antes.',
    },
  }),
  { tellsMissing: () => pageSession.isDebug },
)

let isEndExpected = false

/** For closing the account: a 401 then proves that it is closed, and the screen goes on by itself. */
export async function whileEndIsExpected(load: () => Promise<unknown>): Promise<void> {
  isEndExpected = true
  try {
    await load()
  } finally {
    isEndExpected = false
  }
}

const hasJustReloaded = () =>
  Date.now() - Number(sessionStorage.getItem(RELOADED)) < RELOAD_PAUSE && pageLoad()?.type === 'reload'

async function mayLeave(): Promise<boolean> {
  // Prevents a reload loop if the server sends the page but keeps rejecting its requests.
  if (hasJustReloaded()) return false
  if (!hasUnsavedWork()) return true
  // Nobody is interrupted while typing: the question comes with the attempt to save.
  return (!isEditing() || isChangeRunning()) && mayDiscard(getString('logInNow'))
}

/** On the web site the page is reloaded, and the server redirects to the log-in. */
function openLogIn(): void {
  noteLeaving()
  if (pageSession.isApp && hasCoupleChanged()) {
    // Signed out on a second tab. The storage is kept, because the next couple may be signing in there.
    if (localStorage.getItem('token') === null) return openPage('index')
  } else {
    noteSessionEnd()
    if (pageSession.isApp) return forgetSession(undefined, backToThisScreen())
  }
  sessionStorage.setItem(RELOADED, String(Date.now()))
  location.reload()
}

const refuse = () => Promise.reject(new RefusedError(undefined, 401))

/**
 * On the web site, links to the server carry only the cookie: a download would contain the data of another couple that
 * has signed in on a second tab, and a payment account would be linked to its registry. So a press leaves the page
 * instead.
 */
async function holdPress(press: MouseEvent): Promise<void> {
  const control = (press.target as Element).closest('a, button')
  if (pageSession.isApp || !control || !hasCoupleChanged()) return
  press.preventDefault()
  press.stopImmediatePropagation()
  if (!hasUnsavedWork() || (await mayDiscard(getString('logInNow')))) leaveAnyway(openLogIn)
}

/**
 * For the HTTP clients of pages that need a log-in: a 401 means that the session has ended. In the app, the page also
 * refuses its own requests once they would carry the token of another couple.
 */
export function leaveWhenSessionEnds(client: AxiosInstance): void {
  beforeSending(client, (config) => {
    if (pageSession.isApp && hasCoupleChanged()) config.adapter = refuse
  })
  window.addEventListener('click', holdPress, { capture: true })
  client.interceptors.response.use(undefined, async (error: unknown) => {
    if (!SESSION_OVER.includes(statusOf(error) ?? 0) || isEndExpected) throw error
    if (!isLeavingSession() && (await mayLeave()) && !isLeavingSession()) leaveAnyway(openLogIn)
    // Never settles: an error would only appear on a page that is being left.
    if (isLeavingSession()) await new Promise(() => undefined)
    throw new SessionEndedError(getString('ended'))
  })
}
