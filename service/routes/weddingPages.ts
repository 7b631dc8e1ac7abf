/*
 * Renders the public wedding page of a couple, and a looping film that presents the wedding
 * websites. A request's name is matched to a couple, whose visible sections, details and gifts are
 * then put into the shared HTML frame. The `html` tag escapes plain strings such as names and
 * greetings, but takes over nested `html` fragments unchanged.
 */
import { html, raw } from 'hono/html'
import type { SiteModuleContents, SiteModuleKey } from '@/shell/records/site'
import type { Couples } from '../couples'
import { pageFonts } from '../pageFonts'
import type { Couple } from '../records/couple'
import { namesOf } from '../records/facts'
import { longDay } from '../records/moments'
import { sectionsReply } from '../records/replies'
import type { ServiceApp } from '../service'

const GIFTS_SHOWN = 6

/**
 * The font rules need `raw`, because a style element does not decode the entities that escaping
 * would put in place of quotes.
 */
const look = html`<style>
  ${raw(pageFonts)}
  * { box-sizing: border-box }
  body { margin: 0; background: #fbf9f7; color: #2d3135; text-align: center;
    font: 17px/1.6 Figtree, system-ui, sans-serif }
  h1, h2, h3 { margin: 0 0 .5rem; font-family: Baskervville, Georgia, serif; font-weight: 400; line-height: 1.2 }
  header { display: grid; place-content: center; min-height: 20rem; padding: 2rem 1rem; color: #fff;
    background: #27749e center / cover; text-shadow: 0 1px 12px #1d5c7e }
  h1 { font-size: 2.6rem }
  h2 { font-size: 1.7rem }
  h3 { font-size: 1.1rem }
  p { margin: 0 0 .5rem; white-space: pre-line }
  section { max-width: 52rem; margin: auto; padding: 2.25rem 1.25rem 0 }
  section:last-child { padding-bottom: 3rem }
  ul { display: flex; flex-wrap: wrap; gap: 1rem; justify-content: center; margin: 1.25rem 0 0; padding: 0;
    list-style: none }
  li { width: 9.5rem; overflow: hidden; padding-bottom: .75rem; border-radius: 14px; background: #fff;
    box-shadow: 0 1px 2px #2d31350f, 0 4px 16px #2d31350f }
  li img { display: block; width: 100%; height: 7rem; margin-bottom: .75rem; object-fit: cover }
</style>` // prettier-ignore

const document = (title: string, content: unknown) =>
  html`<!doctype html>
    <html lang="en">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width, initial-scale=1" />
      <title>${title}</title>
      <link rel="icon" href="/images/logo/mark.svg" />
      ${look} ${content}
    </html>`

/** The couple's page as guests see it: the sections that are shown and filled. */
function weddingPage(couple: Couple) {
  const { registry, detail } = couple
  // A section that is hidden or absent gives an empty object, so callers can read its fields
  // without a check and fall back to their own text. The key's type decides which fields the
  // result may have.
  const section = <Key extends SiteModuleKey>(key: Key): Partial<SiteModuleContents[Key]> => {
    const found = sectionsReply(couple).find(({ module_key, hidden }) => module_key === key && !hidden)
    return (found?.module_data ?? {}) as Partial<SiteModuleContents[Key]>
  }
  const names = namesOf(couple)
  const cover = section('COVER')
  const { greeting_message } = section('GREETING')
  const honeymoon = section('HONEYMOON')
  // Filtering comes before cutting: if the first two of eight items have no picture, the page
  // shows the other six, not just four.
  const gifts = registry.items.filter(({ image }) => image).slice(0, GIFTS_SHOWN)
  // An undefined or empty greeting or destination prints nothing, so `&&` leaves out its whole
  // section, heading included. The filter in the header drops a missing date or city, so the dot
  // appears only between two values.
  return document(
    names,
    html`<header style="background-image: url('${cover.module_image_urls?.desktop}')">
        <h1>${cover.message || names}</h1>
        <p>${[detail.date && longDay(detail.date), detail.ccity].filter(Boolean).join(' · ')}</p>
      </header>
      ${greeting_message && html`<section><h2>Welcome</h2><p>${greeting_message}</p></section>`}
      <section>
        <h2>${section('REGISTRY_ITEMS').title ?? 'Our Registry'}</h2>
        <ul>
          ${gifts.map(({ name, image }) => html`<li><img src="${image?.thumburl}" alt="" /><h3>${name}</h3></li>`)}
        </ul>
      </section>
      ${honeymoon.destination && html`<section><h2>${honeymoon.destination}</h2><p>${honeymoon.honeymoon_description}</p></section>`}`, // prettier-ignore
  )
}

/**
 * Built once, when the module loads, as it depends on no couple. The pictures share a 15-second
 * cycle and start 5 seconds apart. Each is fully visible from 0.75 to about 5 seconds of its cycle
 * and gone at 6, so it fades out while the next fades in. The fill mode `both` keeps the second
 * and third transparent during their delay.
 */
const film = document(
  'Wedding Websites',
  html`<style>
      body { overflow: hidden; background: #1d5c7e }
      figure { position: absolute; inset: 0; display: grid; place-content: end center; margin: 0; padding: 1.5rem;
        color: #fff; font-size: 1.25rem; text-shadow: 0 1px 8px #1d5c7e; background: center / cover;
        animation: turn 15s infinite both }
      figure:nth-of-type(2) { animation-delay: 5s }
      figure:nth-of-type(3) { animation-delay: 10s }
      @keyframes turn { 0%, 100% { opacity: 0 } 5%, 33% { opacity: 1 } 40% { opacity: 0 } }
    </style>
    <figure style="background-image: url('/_assets/images/film/coast-1.jpg')">Choose a design</figure>
    <figure style="background-image: url('/_assets/images/film/table-2.jpg')">Add all the details</figure>
    <figure style="background-image: url('/_assets/images/film/mountains-3.jpg')">Share it with your guests</figure>`, // prettier-ignore
)

export function weddingPageRoutes(app: ServiceApp, couples: Couples): void {
  for (const address of ['/site/:name', '/wedding/:name']) {
    app.get(address, (context) => {
      const name = context.req.param('name') ?? ''
      // The name may be the path that the couple chose or the id of their site. The id is made a
      // string, since `includes` compares strictly and the address gives text.
      const couple = couples.find((_, { user, website }) =>
        [user.path, String(website.site.id)].includes(name),
      )
      return couple ? context.html(weddingPage(couple)) : context.notFound()
    })
  }
  app.get('/wedding-websites/film', (context) => context.html(film))
}
