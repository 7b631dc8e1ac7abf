/*
 * Answers the classic pages' requests for the couple's data, its contacts and the state of its
 * session, and supplies the middleware that keeps a route for signed-in couples.
 */
import type { MiddlewareHandler } from 'hono'
import type { ServiceApp, ServiceEnv } from '../../app'
import { classicAppData } from '../../records/classic/classic'
import { classicContacts } from '../../records/classic/classicSharing'
import { isAllowed, isSignedIn } from '../../session'

const SIGNED_OUT = 'You must be signed in to make changes.'

/** For routes that need a session. The classic pages recognise both texts. */
export const requireClassicSession: MiddlewareHandler<ServiceEnv> = async (context, next) => {
  // The sign-in is checked before the one-time code, so a stranger gets 401, and 403 is left for a
  // session that still awaits its code.
  if (!(await isAllowed(context))) return context.text(SIGNED_OUT, 401)
  if (context.var.session?.awaitedCode) return context.text('Needs 2FA', 403)
  await next()
}

export function classicRoutes(app: ServiceApp): void {
  app.get('/SendInfo/appuserdataandstyles', (context) =>
    context.json({
      appData: classicAppData(context.var.couple, new URL(context.req.url).origin),
      styleData: { style: '' },
    }),
  )

  app.get('/ping', (context) =>
    isSignedIn(context) ? context.json({}) : context.json({ message: 'Unauthenticated.' }, 401),
  )

  app.get('/SendInfo/contactdata', (context) => context.json(classicContacts(context.var.couple)))
}
