import { html } from 'hono/html'
import { wholeSheet } from '../design/styleSheets'
import type { Couple } from '../records/couple'
import { sitePath } from '../records/facts'
import { page } from './publicPages'

/** A page for guests, in the design of the couple's website. */
export const guestPage = (
  host: Couple,
  title: string,
  text: string,
  picture: string,
  content: unknown = '',
) =>
  page(
    title,
    text,
    picture,
    `<style>${wholeSheet(host.websiteExtras.site_theme, '')}</style>${String(content)}`,
  )

export const backTo = (host: Couple) => html`<a href="${sitePath(host)}">Back to the Website</a>`

/** For forms that guests can open before the website is published. */
export const backIfPublished = (host: Couple) => (host.user.path ? backTo(host) : '')

/** For links of closed accounts, and for mistyped ones. */
export const noSuchForm = page('Not Found', 'Please ask the couple for their link.', 'coast-9', '')
