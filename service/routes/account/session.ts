import type { Couples } from '../../couples'
import type { ServiceApp } from '../../app'
import { isSameAddress } from '../../records/account'
import {
  awaitCode,
  opensPage,
  requireOwnPage,
  requirePageToken,
  requireSignIn,
  signIn,
  signOut,
} from '../../session'
import { fieldsOf } from '../answers'

export function sessionRoutes(app: ServiceApp, couples: Couples): void {
  app.post('/login/mobile', requirePageToken, async (context) => {
    const { username, password } = await fieldsOf(context)
    const couple = couples.find(
      (one) => !one.isClosed && isSameAddress(one.email, username) && one.password === password,
    )
    if (!couple) return context.json({ message: 'Wrong e-mail address or password.' }, 401)
    const session = signIn(context, couple)
    if (couple.user.mfa_method) awaitCode(session, couple)
    return context.json({ data: { token: session.token } })
  })

  app.post('/users/report-push-notification-token', requireSignIn, (context) => context.json({ data: {} }))

  app.get('/logout', requireOwnPage, (context) => {
    signOut(context)
    return opensPage(context) ? context.redirect('/') : context.body(null, 204)
  })

  app.get('/registry-app/supported-version', (context) =>
    context.json({ data: { version: ['1', '29', '0'] } }),
  )
}
