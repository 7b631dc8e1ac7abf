import type { ServiceApp } from '../../app'
import { classicAppData } from '../../records/classic/classic'
import { classicContacts } from '../../records/classic/classicSharing'
import { isSignedIn } from '../../session'

const SIGNED_OUT = 'You must be signed in to make changes.'

export function classicRoutes(app: ServiceApp): void {
  app.use('/SendInfo/*', async (context, next) => {
    if (!isSignedIn(context)) return context.text(SIGNED_OUT, 401)
    if (context.var.couple.account.challengePending) return context.text('Needs 2FA', 403)
    await next()
  })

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
