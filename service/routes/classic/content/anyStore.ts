/*
 * Serves a small confirmation flow: the GET renders a form prefilled from the query string, and
 * the POST of that form checks the three fields and adds the item to the couple's registry. The
 * link travels through the form as a hidden field, so nothing is kept between the two requests. A
 * further route stores one registry setting as text.
 */
import { html } from 'hono/html'
import type { ServiceApp } from '../../../app'
import { currencyOf } from '../../../records/facts'
import { addItem } from '../../../records/registry'
import { pageToken, requireSession } from '../../../session'
import { fieldsOf, textOf } from '../../answers'
import { page } from '../../publicPages'

/**
 * Null, a bare host name and schemes such as `javascript:` give false. An upper-case `HTTPS`
 * passes, because case is ignored.
 */
const isWebPage = (address: string | null) => address !== null && /^https?:\/\//i.test(address)

/** The page that the bookmarklet opens from a store's page. The item is only added after a confirmation. */
export function anyStoreRoutes(app: ServiceApp): void {
  app.get('/AddFromStore', requireSession, (context) => {
    const { link = '', name = '' } = context.req.query()
    const { symbol } = currencyOf(context.var.couple)
    const field =
      'min-height: 44px; padding: 0 .75rem; border: 1px solid #d0cbc4; border-radius: 10px; font: inherit'
    // The `html` tag escapes the inserted values, so a quote in `name` or `link` from the query
    // cannot end its attribute.
    const form = html`<form method="post">
      <p><input name="name" aria-label="Name" value="${name}" required style="${field}" /></p>
      <p>${symbol} <input name="price" aria-label="Price" inputmode="decimal" required style="${field}" /></p>
      <input type="hidden" name="link" value="${link}" />
      <input type="hidden" name="_token" value="${pageToken(context)}" />
      <button>Add to Registry</button>
    </form>`
    return context.html(
      page('Add to Your Registry', 'What is it, and what does it cost?', 'table-add', String(form)),
    )
  })

  app.post('/AddFromStore', requireSession, async (context) => {
    const { link, name, price } = await fieldsOf(context)
    const [address, title] = [textOf(link), textOf(name)]
    // A price that is no number becomes NaN, which the negated comparison rejects along with 0 and
    // negative prices; `price <= 0` would let it through. The form has no action, so it posts to
    // its own URL including the query, and the 303 loads the same prefilled form again with GET.
    if (!title || !isWebPage(address) || !(Number(price) > 0)) return context.redirect(context.req.url, 303)
    addItem(context.var.couple.registry, { name: title, link: address, price: Number(price) })
    const back = '<a href="/OurRegistry?screenhash=edit/regitems">See Your Registry</a>'
    return context.html(page('Added', 'It is on your registry now.', 'table-added', back))
  })

  app.post('/users/registry/settings', async (context) => {
    const { settings } = await fieldsOf(context)
    const { RIDUVER_LINK_HIDDEN } = (settings ?? {}) as Record<string, unknown>
    context.var.couple.classic.registry_settings.RIDUVER_LINK_HIDDEN = String(RIDUVER_LINK_HIDDEN)
    return context.json({ data: {} })
  })
}
