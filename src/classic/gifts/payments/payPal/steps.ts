import { App } from '../../../shell/app'

interface Words {
  saving?: string
  saved?: string
  /** Shown if the response got lost and nothing can tell what has happened. */
  unconfirmed?: string
}

/** Sends the data of a step while the screen is covered, and shows the returned step. */
export type SendStep = (request: () => Promise<string | void>, words?: Words) => Promise<void>

/** Read on every call, because responses replace the record. */
export const payPalNow = () => App.userData.payments.paypal

/** Whether PayPal supports the couple's currency and account. */
export const canSetUpPayPal = () =>
  Boolean(App.userData.currency.allow_credit_card) &&
  Boolean(payPalNow().allowed || payPalNow().onboardingurl)
