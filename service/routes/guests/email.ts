/*
 * Draws an e-mail to guests as a complete HTML page, for the preview of a draft as well as for
 * messages from the history. The text stays plain text: the html tag escapes it, the style sheet
 * keeps its line breaks, and only its web addresses become links.
 */
import { html, raw } from 'hono/html'
import { pageFonts } from '../../design/pageFonts'
import type { Couple } from '../../records/couple'
import { namesOf, sitePath } from '../../records/facts'

interface Email {
  subject: string
  email_content: string
  /** The URL of its photo. */
  photo?: string
}

/** A full stop after a URL does not belong to it. */
const WEB_ADDRESS = /(https?:\/\/[^\s<>"]*[^\s<>".,!?)])/

const look = `
  ${pageFonts}
  body { margin: 0; color: #2d3135; font: 16px/1.6 Figtree, system-ui, sans-serif; overflow-wrap: anywhere }
  header { padding: 2rem 1.25rem; background: #f7ebe5; text-align: center }
  header p { margin: 0 0 .25rem; color: #166467; font-size: .8125rem; letter-spacing: .12em; text-transform: uppercase }
  h1 { margin: 0; font: 1.625rem/1.25 Baskervville, Georgia, serif }
  main { max-width: 34rem; margin: auto; padding: 1.5rem 1.25rem }
  main p { margin: 0 0 1.5rem; white-space: pre-line }
  img { display: block; max-width: 100%; margin: 0 auto 1.5rem; border-radius: 10px }
  a { color: #27749e }
  .visit { display: block; width: fit-content; margin: auto; padding: .65rem 1.75rem; border-radius: 1.5rem;
    background: #27749e; color: #fff; text-decoration: none }
  footer { padding: 1rem 1.25rem .5rem; border-top: 1px solid #e6e2dd; color: #656d74; font-size: .8125rem; text-align: center }
`

/**
 * Because the pattern has one capturing group, split keeps the URLs and puts them at the odd
 * indexes: “See URL. Bye” becomes “See ”, the URL and “. Bye”. A second capturing group would
 * break this count.
 */
const withLinks = (text: string) =>
  text.split(WEB_ADDRESS).map((piece, index) => (index % 2 ? html`<a href="${piece}">${piece}</a>` : piece))

/** The e-mail as guests receive it. */
export function drawEmail(couple: Couple, origin: string, { subject, email_content, photo }: Email) {
  const website = origin + sitePath(couple)
  // The base element resolves the photo's path against the origin and opens links in a new tab.
  // The style needs raw, as html would escape its tags.
  return html`<!doctype html>
    <html lang="en">
      <meta charset="utf-8" />
      <base href="${origin}/" target="_blank" />
      <title>${subject}</title>
      ${raw(`<style>${look}</style>`)}
      <header>
        <p>${namesOf(couple)}</p>
        <h1>${subject}</h1>
      </header>
      <main>
        ${photo && html`<img src="${photo}" alt="" />`}
        <p>${withLinks(email_content)}</p>
        <a class="visit" href="${website}">Visit Our Page</a>
      </main>
      <footer>Sent with Wishvale</footer>
    </html>`
}
