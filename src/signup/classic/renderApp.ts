import { createApp } from 'vue'

const isPaymentSetup = () => /\/payment-setup\b/.test(location.pathname)

/** Shows the sign-up or the payment set-up; everything it needs is in `data` of `WV`. */
export async function renderApp(): Promise<void> {
  // The browser's way back can bring this page back as it was left: with a choice still under way.
  window.addEventListener('pageshow', (shown) => shown.persisted && location.reload())
  if (isPaymentSetup()) {
    const { default: PaymentOptionChooser } = await import('./chooser/PaymentOptionChooser.vue')
    createApp(PaymentOptionChooser).mount('#app')
    return
  }
  const { RouterView } = await import('vue-router')
  const { createClassicSignupRouter } = await import('./router')
  const router = createClassicSignupRouter()
  const signup = createApp(RouterView).use(router)
  await router.isReady()
  signup.mount('#app')
}
