import { ref } from 'vue'
import { CANNOT_TELL, confirmed, NO_TRACE } from '@/shell/changes/confirmed'
import { useAction } from '@/shell/guards/useAction'
import { failureWords, reasonOf, UnconfirmedError } from '@/shell/failures'
import { createHttpClient } from '@/shell/http'
import { goTo } from '@/shell/pages'
import { leaveWhenSessionEnds } from '@/shell/session/endedSession'
import { notePaymentSetup } from '@/shell/session/paymentSetup'
import { sessionHeader } from '@/shell/session/sessionHeader'
import { WV } from '@/shell/session/wv'
import { STANDARD_ERROR } from '@/ui/status/failureTexts'
import { mainUrl, serverUrl } from '../../startData'
import { goToPaypalSettings, goToRegistryPath } from '../goToRegistryPath'
import { payoutTerms } from './payoutTerms'

const NEED_STATUS = '/users/update-need-status'
const STRIPE = '/users/payment-type/stripe'
/** No other screen is available yet on which the couple could check whether it was saved. */
const NOT_CONFIRMED = 'We could not confirm your choice. Please choose again.'

export const choiceClient = createHttpClient()
leaveWhenSessionEnds(choiceClient)

/** Returns the response's status, because some choices are only saved if it is exactly 200. */
async function send(method: 'get' | 'post', path: string, data?: object): Promise<number> {
  const headers = sessionHeader()
  const request = () => choiceClient.request({ method, url: serverUrl(path), data, headers })
  // Choices can safely be sent twice. The request for the bank's page is not one, and its error response has a message for the couple.
  return (await confirmed(request, method === 'get' ? NO_TRACE : CANNOT_TELL))?.status ?? 0
}

/** Never settles, so the button stays busy until the page is closed. */
export function leaveChooser(go = () => goToRegistryPath('/dashboard')): Promise<never> {
  notePaymentSetup()
  go()
  return new Promise(() => undefined)
}

/** Saves the payment option and opens the next page. Only one choice is sent at a time. */
export function usePayoutChoice() {
  const failure = ref('')

  async function startBankAccount(): Promise<boolean> {
    try {
      return (await send('get', STRIPE)) === 200
    } catch (error) {
      window.alert(reasonOf(error) ?? failureWords(error))
      return false
    }
  }

  async function gotoStripeSetup(): Promise<void> {
    if ((await send('post', NEED_STATUS, {})) !== 200) return
    if (!WV.isApp) return leaveChooser(() => goTo(mainUrl() + STRIPE))
    if (await startBankAccount()) return leaveChooser()
  }

  async function gotoPaypalSetup(): Promise<void> {
    if ((await send('post', NEED_STATUS, {})) !== 200) return
    if ((await send('post', '/users/pending-payment-type', {})) !== 200) return
    return leaveChooser(goToPaypalSettings)
  }

  async function balanceSetup(): Promise<void> {
    const { country, currency } = payoutTerms()
    await send('post', '/users/payment-type', { country, currency, payment_type: 'BALANCE' })
    await send('post', NEED_STATUS, { selected_option: 'balance' })
    return leaveChooser()
  }

  async function redirectDashboard(): Promise<void> {
    if ((await send('post', NEED_STATUS, { selected_option: 'not_sure' })) !== 200) return
    return leaveChooser()
  }

  async function goOnWithoutPayout(): Promise<void> {
    await send('post', NEED_STATUS, {})
    return leaveChooser()
  }

  const choices = {
    bankAccount: gotoStripeSetup,
    payPal: gotoPaypalSetup,
    giftCard: balanceSetup,
    inPerson: goOnWithoutPayout,
    notSure: redirectDashboard,
  }

  const { run: choose, busy } = useAction(async (choice: keyof typeof choices) => {
    failure.value = ''
    try {
      await choices[choice]()
      failure.value = STANDARD_ERROR
    } catch (error) {
      console.error('The choice was not taken:', error)
      failure.value = error instanceof UnconfirmedError ? NOT_CONFIRMED : STANDARD_ERROR
    }
  })

  return { choose, busy, failure }
}
