import { html } from 'hono/html'
import type { RegistryItem } from '@/shell/records/items'
import { classicUserData } from '../../records/classic/classic'
import type { Couple } from '../../records/couple'
import { contactPersonOf, currencyOf, namesOf } from '../../records/facts'
import { isCounted } from '../../records/money/carts'
import { longDay } from '../../records/moments'
import { isAnyAmount } from '../../records/registry'
import { sectionOf } from '../../records/website'

type Markup = ReturnType<typeof html> | string

/** For whom the page is drawn. The couple also sees what it has left empty, with a hint what belongs there. */
export interface PageReader {
  origin: string
  isCouple: boolean
}

const WEB_ADDRESS = /^https?:\/\//i
const linkTo = (address: string, text: string) =>
  WEB_ADDRESS.test(address) ? html`<a href="${address}" target="_blank" rel="noopener">${text}</a>` : text

function sheet({ isCouple }: PageReader, id: string, title: string, content: Markup | false, hint = '') {
  if (!content && !(isCouple && hint)) return ''
  return html`<section class="sheet" id="${id}">
    ${title && html`<h2>${title}</h2>`} ${content || html`<p class="aside">${hint}</p>`}
  </section>`
}

const lines = (text: string) => html`<p class="lines">${text}</p>`

function place(title: string, [name, ...address]: (string | null)[]): Markup {
  const known = address.filter(Boolean)
  if (!name && !known.length) return ''
  return html`<div>
    <h3>${title}</h3>
    ${name && html`<p><b>${name}</b></p>`}
    <p class="lines">${known.join('\n')}</p>
  </div>`
}

function weddingDetails({ detail }: Couple): Markup {
  const town = (...parts: (string | null)[]) => parts.filter(Boolean).join(', ')
  const ceremony = [detail.cname, detail.cline1, detail.cline2, town(detail.ccity, detail.cregionname)]
  const reception = [detail.rname, detail.rline1, detail.rline2, town(detail.rcity, detail.rregionname)]
  const places = [
    detail.cshow ? place('Ceremony', ceremony) : '',
    detail.rshow ? place('Reception', reception) : '',
  ].filter(Boolean)
  return places.length ? html`<div class="places">${places}</div>` : ''
}

function honeymoon({ detail }: Couple): Markup {
  const { destination, honeymoon_nights: nights, description } = detail
  if (!destination) return ''
  return html`<p><b>${destination}</b>${nights ? `, ${nights} nights` : ''}</p>
    ${description && lines(description)}`
}

function hotels({ website }: Couple): Markup {
  const { schema = [] } = sectionOf(website, 'TRAVEL_AND_ACCOMMODATION').module_data ?? {}
  if (!schema.length) return ''
  return html`<div class="places">
    ${schema.map(
      (hotel) =>
        html`<div>
          <h3>${linkTo(hotel.url, hotel.hotel_name)}</h3>
          <p>${[hotel.street_address_first, hotel.city].filter(Boolean).join(', ')}</p>
          <p>${hotel.description}</p>
          ${hotel.discount_code && html`<p class="aside">Code for our guests: <b>${hotel.discount_code}</b></p>`}
        </div>`,
    )}
  </div>`
}

function goodToKnow({ website }: Couple): Markup {
  const { body, link = [] } = sectionOf(website, 'GUEST_RESOURCES').module_data ?? {}
  if (!body && !link.length) return ''
  return html`${body && lines(body)}
  ${link.map(({ url, link_name }) => html`<p>${linkTo(url, link_name)}</p>`)}`
}

const addressOf = (path: string, origin: string) => (path.startsWith('/') ? origin + path : path)

function itemCard(couple: Couple, item: RegistryItem, { origin }: PageReader): Markup {
  const picture = item.product?.images[0]?.uri ?? item.image?.largeurl ?? item.thumburl
  const isGiven = isCounted(item) && item.numRemaining < 1
  const { symbol } = currencyOf(couple)
  const price = Number(item.price) ? symbol + Number(item.price).toLocaleString('en-US') : 'Any amount'
  const left = isCounted(item) && Number(item.numRequested) > 1 ? ` · ${item.numRemaining} left` : ''
  return html`<li class="item ${isGiven ? 'given' : ''}">
    ${picture && html`<img src="${addressOf(picture, origin)}" alt="" />`}
    <h3>${item.name}</h3>
    ${item.description && html`<p class="about aside">${item.description}</p>`}
    <p class="price">${isGiven ? 'Already given. Thank you!' : price + left}</p>
    ${!isGiven && html`<a class="give" href="${origin}/gift?user_id=${couple.account.id}&item=${item.id}">Give</a>`}
  </li>`
}

function gifts(couple: Couple, reader: PageReader): Markup {
  const { items: all, item_sections, type } = couple.registry
  const items = type === 1 ? all.filter(isAnyAmount) : all
  const known = new Set(item_sections.map(({ id }) => id))
  const parts = [{ id: null, title: '' }, ...item_sections].map(({ id, title }) => {
    const own = items.filter(({ item_section_id: part }) => (part && known.has(part) ? part : null) === id)
    if (!own.length) return ''
    const cards = [...own].sort((one, other) => one.orderid - other.orderid)
    return html`${title && html`<h3 class="part">${title}</h3>`}
      <ul class="items">
        ${cards.map((item) => itemCard(couple, item, reader))}
      </ul>`
  })
  return parts.some(Boolean) ? html`${parts}` : ''
}

function guestBook({ websiteExtras }: Couple): Markup {
  const { guest_book: entries } = websiteExtras
  if (!entries.length) return ''
  return html`<ul class="comments">
    ${entries.map(
      ({ name, message }) =>
        html`<li>
          <p class="lines">${message}</p>
          <p class="aside">${name}</p>
        </li>`,
    )}
  </ul>`
}

function contactPerson(couple: Couple, { origin }: PageReader): Markup {
  const name = contactPersonOf(couple)?.name
  if (!name) return ''
  const address = `${origin}/email/contact/site/${couple.website.site.id}`
  return html`<p>${name} is happy to help.</p>
    <p><a href="${address}">Write to ${name}</a></p>`
}

/** The classic page of a couple as it stands now. The ids are where the editor puts its pencils. */
export function classicPageMarkup(couple: Couple, reader: PageReader): string {
  const { txt_greeting, slideshowPhotos, designselection } = classicUserData(couple, reader.origin)
  const { date, date_coming_soon: isOpen, ccity } = couple.detail
  const own = designselection.customcover
  const day = date && !isOpen ? longDay(date) : 'Date to be announced'
  const photos = slideshowPhotos.map(
    ({ urlPrefix, urlImageId }) =>
      html`<img src="${addressOf(urlPrefix, reader.origin)}${urlImageId}_l.jpg" alt="" />`,
  )
  return String(
    html`<div class="cover">
        <span class="page_drawing"></span>
        ${own?.id && own.url && html`<img class="own_cover" src="${addressOf(own.url, reader.origin)}" alt="" style="object-position: 50% ${Number(own.position ?? 50)}%" />`}
      </div>
      <div class="sheets">
        <header class="sheet">
          <h1 id="names"><span>${namesOf(couple)}</span></h1>
          <span class="ornament"></span>
          <p id="date">${[day, ccity].filter(Boolean).join(' · ')}</p>
        </header>
        ${sheet(reader, 'g', '', txt_greeting && lines(txt_greeting), 'Welcome your guests in your own words.')}
        ${sheet(reader, 'slideshow', '', photos.length > 0 && html`<div class="photos">${photos}</div>`, 'Photos of the two of you stand here.')}
        ${sheet(reader, 'wedding_details', 'The Wedding', weddingDetails(couple), 'Tell your guests where to come.')}
        ${sheet(reader, 'destination', 'Our Honeymoon', honeymoon(couple), 'Where are you going?')}
        ${sheet(reader, 'r', 'Our Registry', gifts(couple, reader), 'Your wishes stand here.')}
        ${sheet(reader, 'hotel_info', 'Where to Stay', hotels(couple), 'Hotels that you recommend stand here.')}
        ${sheet(reader, 'information', 'Good to Know', goodToKnow(couple))}
        ${sheet(reader, 'comments', 'From Our Guests', guestBook(couple), 'What your guests write to you stands here.')}
        ${sheet(reader, 'c', 'Questions?', contactPerson(couple, reader), 'Who can your guests turn to?')}
      </div>
      <footer class="closing aside">${namesOf(couple)}</footer>`,
  )
}
