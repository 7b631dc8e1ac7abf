import { createApp } from 'vue'
import { classicPageReady } from '../pageReady'
import { isLoggedIn, openRegistryApp } from './registryApp'
import StartPage from './StartPage.vue'

export async function startStartPage(): Promise<void> {
  const opensOn = new URLSearchParams(location.search).get('signin') ? 'signin' : 'home'
  const passingThrough = isLoggedIn()
  // The browser's way back can bring this page back as it was left: on its way to the registry app.
  window.addEventListener('pageshow', (shown) => shown.persisted && location.reload())
  createApp(StartPage, { opensOn, passingThrough }).mount('#app')
  await classicPageReady()
  if (passingThrough) await openRegistryApp()
}
