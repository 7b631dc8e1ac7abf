import { App } from '../../../shell/app'

interface Words {
  saving?: string
  saved?: string
}

/** Sends what a step asks for, under the cover of the whole screen; the step that it gives is shown next. */
export type SendStep = (request: () => Promise<string | void>, words?: Words) => Promise<void>

/** Read anew each time: the service's replies replace the record. */
export const payPalNow = () => App.userData.payments.paypal

/** PayPal can pay this couple, as far as its currency and its account go. */
export const canSetUpPayPal = () =>
  Boolean(App.userData.currency.allow_credit_card) &&
  Boolean(payPalNow().allowed || payPalNow().onboardingurl)
