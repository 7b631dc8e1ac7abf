import type { Context, MiddlewareHandler } from 'hono'
import { confirm, secondsConfirmed, sendCode, takeCode, type SentCode } from '../../records/twoFactor'
import type { ServiceApp, ServiceEnv } from '../../app'
import { fieldsOf } from '../answers'

export const secondsLeft = ({ var: { couple, session } }: Context<ServiceEnv>) =>
  secondsConfirmed(couple, session?.token)

/** For routes that give access to the couple's money or change its contact data. */
export const requireConfirmation: MiddlewareHandler<ServiceEnv> = async (context, next) => {
  if (secondsLeft(context) === 0) return context.json({ message: 'Needs 2FA' }, 403)
  await next()
}

/** Sends a code, or responds with an error if the phone cannot receive it. */
export const answerWithCode = (context: Context<ServiceEnv>, method: unknown, sent?: SentCode) =>
  sendCode(context.var.couple, method, sent)
    ? context.json({ data: {} })
    : context.json({ message: 'Cannot send SMS' }, 424)

export const refuseCode = (context: Context<ServiceEnv>) => context.json({ message: 'Invalid code' }, 422)

/** The step-up confirmation: after an accepted code, this session may send sensitive requests for ten minutes. */
export function confirmationRoutes(app: ServiceApp): void {
  app.get('/users/settings/confirmation', requireConfirmation, (context) =>
    context.json({ message: secondsLeft(context) }),
  )

  app.post('/users/settings/send-code-to-user', (context) => {
    const seconds = secondsLeft(context)
    return seconds > 0 ? context.json(seconds) : answerWithCode(context, context.var.couple.user.mfa_method)
  })

  app.post('/users/resend-otp-code', (context) => answerWithCode(context, context.var.couple.user.mfa_method))

  app.post('/users/settings/confirmation', async (context) => {
    const { couple, session } = context.var
    if (!takeCode(couple.twoFactor, (await fieldsOf(context)).code)) return refuseCode(context)
    confirm(couple, session?.token)
    return context.json({ data: {} })
  })

  app.post('/users/forget-short-term-tfa', (context) => {
    const { couple, session } = context.var
    couple.twoFactor.confirmedUntil.set(session?.token ?? '', 0)
    return context.json({ data: {} })
  })
}
