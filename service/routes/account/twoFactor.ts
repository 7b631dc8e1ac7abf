/*
 * Sends and checks the one-time codes around sign-in, and changes the two-factor method. A log-in
 * code is checked against the session's awaitedCode, the other codes against couple.twoFactor.
 * While a couple still has a pending method from sign-up, its registry pages lead to the pending
 * page until /users/submit-code has taken a code. A later change of method takes three calls in
 * order: set-requested-mfa-method stores the request, confirm-requested-mfa-method marks it as
 * proved, and set-two-fa applies it and clears it.
 */
import type { Context } from 'hono'
import { attributeValue, setAttribute } from '../../records/attributes'
import {
  changePhone,
  confirm,
  isMethod,
  PENDING_METHOD,
  sendCode,
  setMethod,
  takeCode,
} from '../../records/twoFactor'
import type { ServiceApp, ServiceEnv } from '../../app'
import { storesEachField } from '../../middleware/storedFields'
import { isSignedIn, nextPage, requireSignIn, wantsJson } from '../../session'
import { fieldsOf, forbidden, refuse } from '../answers'
import { answerWithCode, refuseCode, requireConfirmation } from './confirmation'

const PENDING_PAGE = '/signup/auth-2fa-pending'

/** The codes that are required before the registry app opens: the first one of a new couple, and that of a log-in. */
export function challengeRoutes(app: ServiceApp): void {
  app.get('/our-registry/*', async (context, next) => {
    const isPending = isSignedIn(context) && attributeValue(context.var.couple.attributes, PENDING_METHOD)
    const { path } = context.req
    // The pending page itself has to pass, or the redirect below would lead back to itself without
    // end. Images pass too.
    if (!isPending || path.endsWith(PENDING_PAGE) || path.includes('/images/')) return next()
    return wantsJson(context)
      ? context.json({ data: { tfa_required: true, redirect_to: PENDING_PAGE } })
      : context.redirect(`/our-registry${PENDING_PAGE}?${nextPage(context)}`)
  })

  app.get(PENDING_PAGE, requireSignIn, (context) =>
    context.json({ data: { user_id: context.var.couple.account.id } }),
  )

  app.post('/login/tfa', requireSignIn, async (context) => {
    const { session } = context.var
    // A session that awaits no code skips the check and gets the same answer. A wrong code returns
    // before the delete below, so the session goes on awaiting its code.
    if (session?.awaitedCode && !takeCode(session.awaitedCode, (await fieldsOf(context)).code))
      return refuseCode(context)
    delete session?.awaitedCode
    return context.json({ data: { next: '/our-registry/dashboard' } })
  })

  app.post('/login/tfa-resend-code', requireSignIn, (context) =>
    answerWithCode(context, context.var.couple.user.mfa_method, context.var.session?.awaitedCode),
  )
}

/** Proving the method that was chosen at sign-up. */
function pendingMethodRoutes(app: ServiceApp): void {
  app.post('/users/submit-code', async (context) => {
    const { couple } = context.var
    const method = attributeValue(couple.attributes, PENDING_METHOD)
    // The method is tested first, so no code is taken when nothing is pending. Failure is a plain
    // false with status 200, not an error.
    if (!isMethod(method) || !takeCode(couple.twoFactor, (await fieldsOf(context)).otp))
      return context.json(false)
    // The gate in challengeRoutes reads this attribute, so removing it is what opens the registry
    // pages. The method was read beforehand and is still at hand for setMethod.
    couple.attributes = couple.attributes.filter(({ attribute_key }) => attribute_key !== PENDING_METHOD)
    setMethod(couple, method)
    return context.json(true)
  })

  app.post('/users/send_to_email', (context) => {
    const { attributes } = context.var.couple
    // Later on, codes are only sent the way that the couple has chosen.
    if (!attributeValue(attributes, PENDING_METHOD)) return forbidden(context)
    // Replaces the pending method, so a code that is submitted afterwards sets up EMAIL, whatever
    // was chosen at sign-up.
    setAttribute(attributes, PENDING_METHOD, 'EMAIL')
    return answerWithCode(context, 'EMAIL')
  })

  app.post(
    '/users/settings/contact-info/update-phone',
    storesEachField(),
    requireConfirmation,
    async (context) => {
      const { couple } = context.var
      const { phoneNumber, countryCode } = await fieldsOf(context)
      const [phone_number, country_code] = [String(phoneNumber), String(countryCode)]
      // Only digits pass: "8315550142" with "1" is accepted, "+1" is not. A missing field has
      // become the text "undefined" and fails here as well.
      if (!/^\d{4,14}$/.test(phone_number) || !/^\d{1,4}$/.test(country_code)) {
        return refuse(context, { phoneNumber: ['The phone number is invalid.'] })
      }
      changePhone(couple, { phone_number, country_code, can_receive_sms: true })
      sendCode(couple, 'SMS')
      return context.json({ data: {} })
    },
  )
}

/** This session's own request for a new method. */
function requestFor({ var: { couple, session } }: Context<ServiceEnv>, method: unknown) {
  // A request for another method, or one begun in another session, counts as none.
  const { requested } = couple.twoFactor
  return requested?.method === method && requested?.token === session?.token ? requested : undefined
}

/** Switches two-factor sign-in on and off, and changes its method. */
export function twoFactorRoutes(app: ServiceApp): void {
  pendingMethodRoutes(app)

  app.post('/users/resources/set-requested-mfa-method', requireConfirmation, async (context) => {
    const { couple, session } = context.var
    const { selectedMethod: method } = await fieldsOf(context)
    if (!isMethod(method)) return refuse(context, { selectedMethod: ['The selected method is invalid.'] })
    // Replaces any earlier request, so a proof that was given for it is lost and isProved starts
    // at false again.
    couple.twoFactor.requested = {
      method,
      phone: couple.settings.phone,
      token: session?.token,
      isProved: false,
    }
    return answerWithCode(context, method)
  })

  app.post('/users/resend-otp-code-with-short-term', requireConfirmation, async (context) =>
    answerWithCode(context, (await fieldsOf(context)).selectedMethod),
  )

  app.post('/users/resources/confirm-requested-mfa-method', async (context) => {
    const { otp, selectedMethod } = await fieldsOf(context)
    const requested = requestFor(context, selectedMethod)
    // The request is looked up before takeCode runs, so a call without a matching request does not
    // touch the code.
    if (!requested || !takeCode(context.var.couple.twoFactor, otp)) return context.json(false)
    requested.isProved = true
    return context.json(true)
  })

  app.post('/users/resources/set-two-fa', async (context) => {
    const { couple, session } = context.var
    const requested = requestFor(context, (await fieldsOf(context)).method)
    // Covers both a request that is absent and one whose code has not been entered yet.
    if (!requested?.isProved) {
      return refuse(context, { method: ['This method has not been confirmed.'] })
    }
    setMethod(couple, requested.method, requested.phone)
    // One proof allows one change: a second call finds no request and is refused.
    couple.twoFactor.requested = null
    confirm(couple, session?.token)
    return context.json({ data: {} })
  })

  app.post('/users/resources/disable-two-fa', requireConfirmation, (context) => {
    setMethod(context.var.couple, null)
    return context.json({ data: {} })
  })
}
