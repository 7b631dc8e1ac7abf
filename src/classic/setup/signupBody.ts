import type { Payout, SetupAnswers } from '@/shell/records/classicSetup'
import { csrfToken } from '@/shell/session/requestHeaders'
import { App } from '../shell/app'
import { isLowFeeEligible } from '../forms/paymentRules'
import { sampleFields } from './steps'

/** The step that completes the sign-up. */
export type LastStep = 'registry' | 'theme' | 'payments'

const ownFields: Record<LastStep, string[]> = {
  registry: ['trip', 'registry', 'wp_agree'],
  theme: ['trip', 'destination'],
  payments: ['trip', 'registry', 'destination', 'wp_agree', 'payment'],
}

function agreesToFees({ currency }: SetupAnswers, payout?: Payout): boolean {
  return payout ? payout === 'wepay' : isLowFeeEligible(currency, App.userData.geo.country)
}

/** The answers as sent by each step, with the further fields that the server expects. */
export function signupBody(step: LastStep, answers: SetupAnswers, payout?: Payout): Record<string, unknown> {
  const { names1, names2, location, date, currency, type, nights, path } = answers
  const further: Record<string, unknown> = {
    trip: answers.trip,
    registry: answers.registry,
    destination: answers.destination,
    wp_agree: agreesToFees(answers, payout) ? 1 : undefined,
    payment: payout === 'balance' ? payout : undefined,
  }
  const own = ownFields[step].filter((name) => further[name] !== undefined)
  return {
    btn_signup_complete: 1,
    signup_names1: names1,
    signup_names2: names2,
    signup_location: location,
    date,
    country: App.userData.geo.country,
    currency,
    type,
    nights,
    path,
    expectResponse: 1,
    _token: csrfToken(),
    ...(answers.signup_pw2 ? { signup_pw2: answers.signup_pw2 } : {}),
    ...sampleFields(),
    ...Object.fromEntries(own.map((name) => [name, further[name]])),
  }
}
