import { createApp } from 'vue'
import { fetchAhead } from '@/shell/fetchAhead'

const chooser = () => import('./chooser/PaymentOptionChooser.vue')
const steps = () => import('./router')
const firstStep = () => import('./steps/ClassicCongratulationsStep.vue')

const isPaymentSetup = () => /\/payment-setup\b/.test(location.pathname)

/** The first screen's scripts can arrive while the page waits for the phone and for its start data. */
export function fetchFirstScreen(): void {
  for (const script of isPaymentSetup() ? [chooser] : [steps, firstStep]) fetchAhead(script)
}

/** Shows the sign-up or the payment set-up; everything it needs is in `data` of `WV`. */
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
