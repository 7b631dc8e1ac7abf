import { createApp } from 'vue'
import { forgetEarlierPages } from '@/platform/device'
import { keepFragment } from '../linkedScreen'
import { startWebAnalytics } from '../native/trackGA'
import { classicPageReady } from '../pageReady'
import { reloadRestoredPage } from '../pages'
import { takeSessionEnd } from '../session/sessionEnd'
import { deliverSignOut } from '../session/signOut'
import { isLoggedIn, signUpSuccess } from './registryApp'
import StartPage from './StartPage.vue'

export async function startStartPage(): Promise<void> {
  const sessionEnded = takeSessionEnd()
  const wantsLogIn = Boolean(new URLSearchParams(location.search).get('signin'))
  const opensOn = sessionEnded || wantsLogIn ? 'signin' : 'home'
  keepFragment()
  // The web site's server redirects to the log-in after the session has ended, and would do so again.
  const passingThrough = isLoggedIn() && !wantsLogIn
  reloadRestoredPage()
  void deliverSignOut()
  window.addEventListener('online', () => void deliverSignOut())
  // The phone features have to start before the page's own code runs.
  const ready = classicPageReady(startWebAnalytics)
  createApp(StartPage, { opensOn, passingThrough, sessionEnded }).mount('#app')
  await ready
  // After a sign-out, Back leaves the app. From the log-in that a sign-up has opened, it returns to the answers.
  if (!wantsLogIn) forgetEarlierPages()
  if (passingThrough) await signUpSuccess()
}
