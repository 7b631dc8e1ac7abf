import { createApp } from 'vue'
import { fetchAhead } from '@/shell/fetchAhead'

const chooser = () => import('./chooser/PaymentOptionChooser.vue')
const steps = () => import('./router')
const firstStep = () => import('./steps/ClassicCongratulationsStep.vue')

const isPaymentSetup = () => /\/payment-setup\b/.test(location.pathname)

/** Fetches the first screen's scripts while the page waits for the phone and the start data. */
export function fetchFirstScreen(): void {
  for (const script of isPaymentSetup() ? [chooser] : [steps, firstStep]) fetchAhead(script)
}

/** Renders the sign-up or the payment set-up. Its data is in `WV.data`. */
export async function renderApp(makeRoom: () => void): Promise<void> {
  if (isPaymentSetup()) {
    const { default: PaymentOptionChooser } = await chooser()
    makeRoom()
    createApp(PaymentOptionChooser).mount('#app')
    return
  }
  const { createClassicSignupRouter, RouterView } = await steps()
  const router = createClassicSignupRouter()
  const signup = createApp(RouterView).use(router)
  await router.isReady()
  makeRoom()
  signup.mount('#app')
}
