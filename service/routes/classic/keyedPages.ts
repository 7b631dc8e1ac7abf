import type { Couples } from '../../couples'
import { pageKeyOf } from '../../records/account'
import type { ServiceApp } from '../../app'
import { signInByCookie } from '../../session'

/**
 * Pages that the app opens in the phone's browser, which has no session yet: the key in the address signs the couple
 * in, and the address goes on without it.
 */
export function keyedPageRoutes(app: ServiceApp, couples: Couples): void {
  const signIn = (id: string | undefined, key: string | undefined) =>
    couples.find((account) => !account.isClosed && String(account.id) === id && pageKeyOf(account) === key)

  app.get('/OurRegistry', async (context, next) => {
    const { id, k, screenhash = '' } = context.req.query()
    if (k === undefined) return next()
    const couple = signIn(id, k)
    if (couple) signInByCookie(context, couple.account.id)
    return context.redirect(`/OurRegistry?screenhash=${encodeURIComponent(screenhash)}`)
  })

  app.get('/SignIn', (context) => {
    const { id, h, n = '/' } = context.req.query()
    const couple = signIn(id, h)
    if (couple) signInByCookie(context, couple.account.id)
    // Only to a page of our own.
    return context.redirect(couple && /^\/(?![/\\])/.test(n) ? n : '/')
  })
}
