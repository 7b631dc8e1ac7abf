import { createApp } from 'vue'

const isPaymentSetup = () => /\/payment-setup\b/.test(location.pathname)

/** Shows the sign-up or the payment set-up; everything it needs is in `data` of `WV`. */
export async function renderApp(makeRoom: () => void): Promise<void> {
  if (isPaymentSetup()) {
    const { default: PaymentOptionChooser } = await import('./chooser/PaymentOptionChooser.vue')
    makeRoom()
    createApp(PaymentOptionChooser).mount('#app')
    return
  }
  const { RouterView } = await import('vue-router')
  const { createClassicSignupRouter } = await import('./router')
  const router = createClassicSignupRouter()
  const signup = createApp(RouterView).use(router)
  await router.isReady()
  makeRoom()
  signup.mount('#app')
}
