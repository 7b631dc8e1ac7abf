import { createApp } from 'vue'
import { startWebAnalytics } from '../native/trackGA'
import { classicPageReady } from '../pageReady'
import { isLoggedIn, signUpSuccess } from './registryApp'
import StartPage from './StartPage.vue'

export async function startStartPage(): Promise<void> {
  const opensOn = new URLSearchParams(location.search).get('signin') ? 'signin' : 'home'
  const passingThrough = isLoggedIn()
  // The browser's way back can bring this page back as it was left: on its way to the registry app.
  window.addEventListener('pageshow', (shown) => shown.persisted && location.reload())
  // The phone's preparations come before what the page does once the phone is ready.
  const ready = classicPageReady(startWebAnalytics)
  createApp(StartPage, { opensOn, passingThrough }).mount('#app')
  await ready
  if (passingThrough) await signUpSuccess()
}
