/*
 * Takes a couple through its first set-up and later handles its e-mail preferences and the closing
 * of its account. Page addresses run through most of the set-up: suggestions, the availability
 * check and the saving of answers all ask isAddressFree. The needToSetupAccount flag decides
 * whether the final sign-up request is still accepted. Many answers are plain text, which the
 * pages show or compare, so their wording and status matter.
 */
import type { Context } from 'hono'
import type { Couples } from '../../couples'
import type { Couple } from '../../records/couple'
import { classicUserData } from '../../records/classic/classic'
import {
  completeSetup,
  setupComplaint,
  storeAnswers,
  storeTrip,
  suggestAddress,
} from '../../records/classic/classicSetup'
import type { ServiceApp, ServiceEnv } from '../../app'
import { changePassword, signOut } from '../../session'
import { fieldsOf } from '../answers'

/** Pages and folders that the web server delivers without a route. */
const FILES = ['images', 'bundle', 'index', 'classic-pages', 'signup-wizard', 'wedding-website']

/** "/logout" is a page of the server, and "/site/24712" the website with that number. */
const isReserved = ({ routes }: ServiceApp, address: string) =>
  /^\d+$/.test(address) ||
  [...FILES, ...routes.map(({ path }) => path.split('/')[1]?.toLowerCase())].includes(address)

/**
 * Compares without regard to case, so "Ada-Joon" is taken if another couple has "ada-joon". The
 * couple's own address counts as free, because its account id is left out. "24712" and "logout"
 * are reserved.
 */
export function isAddressFree(app: ServiceApp, couples: Couples, { account }: Couple, typed: string) {
  const address = typed.toLowerCase()
  const isTaken = couples.find(
    ({ id }, { user }) => id !== account.id && user.path?.toLowerCase() === address,
  )
  // A couple can complete the set-up without one.
  return !address || (!isTaken && !isReserved(app, address))
}

/** First-run set-up, e-mail preferences and closing of an account, as the classic pages ask for them. */
export function classicSetupRoutes(app: ServiceApp, couples: Couples): void {
  const isFree = (context: Context<ServiceEnv>, address: string) =>
    isAddressFree(app, couples, context.var.couple, address)

  app.get('/SendInfo/gethashtag', (context) => {
    const { n1, n2, h } = context.req.query()
    // Leaves out the address passed as "h" too, so that a new request can bring a different
    // suggestion.
    return context.text(
      suggestAddress([n1, n2], (address) => address !== h?.toLowerCase() && isFree(context, address)),
    )
  })

  app.post('/SendInfo/testpublish_spa', async (context) => {
    // Drops everything but letters, digits, "_" and "-": "Ada & Joon!" is checked as "AdaJoon".
    // This also keeps markup characters out of the message below.
    const address = String((await fieldsOf(context)).txt_publishurl ?? '').replace(/[^\w-]/g, '')
    return isFree(context, address)
      ? context.json({ status: 'success', message: `<b>#${address}</b> is available.` })
      : context.json({ status: 'error', message: `<b>#${address}</b> is already taken.` })
  })

  app.post('/users/setup/registry', async (context) => {
    const fields = await fieldsOf(context)
    const isPathFree = isFree(context, String(fields.path))
    // An address that is not free is blanked instead of refusing the request, so the other answers
    // are still stored.
    storeAnswers(context.var.couple, isPathFree ? fields : { ...fields, path: '' })
    return context.json({ data: {} })
  })
  app.post('/users/setup/destination', async (context) => {
    storeTrip(context.var.couple, await fieldsOf(context))
    return context.json({ data: {} })
  })

  /** Errors are sent as plain text, with status 200. */
  app.post('/SendInfo/signup', async (context) => {
    const { couple } = context.var
    // It sets a password without a one-time code, so it works only once.
    if (!couple.classic.needToSetupAccount) return context.text('Your registry is set up already.')
    const fields = await fieldsOf(context)
    // The address is checked first, and the other fields are only looked at if it is free. An
    // empty complaint means that the set-up can go ahead.
    const complaint = isFree(context, String(fields.path))
      ? setupComplaint(fields)
      : 'Another couple has just taken this page address. Please choose another one.'
    if (complaint) return context.text(complaint)
    completeSetup(couple, fields)
    // The password is optional: without one, the set-up is completed and the present password
    // stays.
    if (fields.signup_pw2) changePassword(context, String(fields.signup_pw2))
    return context.json(classicUserData(couple))
  })

  // Once the flag is cleared here, /SendInfo/signup refuses any further set-up.
  app.on('POST', ['/users/setup/save', '/users/setup/completed'], (context) => {
    context.var.couple.classic.needToSetupAccount = false
    return context.json({ data: {} })
  })

  app.post('/SendInfo/unsubscribe', async (context) => {
    // Only "1" switches the tips on; a missing field or any other value switches them off.
    const isOn = String((await fieldsOf(context)).unsubscribe) === '1'
    context.var.couple.classic.email_tips_from_wishvale = Number(isOn)
    return context.text(`Result = ${Number(isOn)}`)
  })

  app.post('/users/emails/preferences', async (context) => {
    const { field, value } = await fieldsOf(context)
    const { email_preferences } = context.var.couple.classic
    // Only names that the preferences already have are accepted. Object.hasOwn leaves out
    // inherited ones such as "constructor", which "in" would let through.
    if (typeof field !== 'string' || !Object.hasOwn(email_preferences, field)) {
      return context.json({ message: 'Unknown kind of e-mail.' }, 422)
    }
    email_preferences[field as keyof typeof email_preferences] = Number(value)
    return context.json({ data: {} })
  })

  app.post('/users/close-account', async (context) => {
    const { select_reason, txt_deactivate } = await fieldsOf(context)
    if (!select_reason) return context.text('Please choose a reason.')
    // "OTHER" needs an explanation. The empty answer is not "success", and the account stays open.
    if (select_reason === 'OTHER' && !txt_deactivate) return context.text('')
    // Reached only after both checks; the account is marked before the session ends.
    context.var.couple.account.isClosed = true
    signOut(context)
    return context.text('success')
  })
}
