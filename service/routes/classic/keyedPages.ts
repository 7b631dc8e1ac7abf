import type { Couples } from '../../couples'
import type { ServiceApp } from '../../app'
import { signIn } from '../../session'

/**
 * Pages that the app opens in the phone's browser, which has no session. The key in the URL signs the couple in and
 * is then removed by a redirect.
 */
export function keyedPageRoutes(app: ServiceApp, couples: Couples): void {
  const coupleOf = (id: string | undefined, key: string | undefined) =>
    couples.find(
      ({ isClosed, ...account }) => !isClosed && String(account.id) === id && account.pageKey === key,
    )

  app.get('/OurRegistry', async (context, next) => {
    const { id, k, screenhash = '' } = context.req.query()
    if (k === undefined) return next()
    const couple = coupleOf(id, k)
    if (couple) signIn(context, couple)
    return context.redirect(`/OurRegistry?screenhash=${encodeURIComponent(screenhash)}`)
  })

  app.get('/SignIn', (context) => {
    const { id, h, n = '/' } = context.req.query()
    const couple = coupleOf(id, h)
    if (couple) signIn(context, couple)
    const { origin } = new URL(context.req.url)
    // Parsed as a URL instead of checked by a pattern, because browsers read "/\t/example.com" as another site.
    const isOwnPage = URL.canParse(n, origin) && new URL(n, origin).origin === origin
    return context.redirect(couple && isOwnPage ? new URL(n, origin).href : '/')
  })
}
