/*
 * Renders the sheets about the wedding itself: places and times of change, the trip, hotels and
 * useful links. Each exported function takes the couple's record and returns markup, or '' when
 * its main data is missing, which tells the page that the sheet is empty. Optional parts are
 * tested one by one, so a half-filled record leaves no empty labels behind.
 */
import { html } from 'hono/html'
import { classicUserData } from '../../records/classic/classic'
import type { Couple } from '../../records/couple'
import { isAnniversary } from '../../records/facts'
import { longDay } from '../../records/moments'
import { sectionOf } from '../../records/website'
import { lines, linkTo, type Markup, type PageReader } from './parts'

type Line = string | null

/**
 * Joins what is known: a city without a region gives just the city, with no comma, and two missing
 * parts give ''.
 */
const town = (...parts: Line[]) => parts.filter(Boolean).join(', ')

/**
 * The first line is the name and the rest is the address. Either is enough to show the place; with
 * neither, the result is '' and the caller drops it. The address lines are joined with line
 * breaks, which the "lines" class keeps visible.
 */
function place(title: string, [name, ...address]: Line[]): Markup {
  const known = address.filter(Boolean)
  if (!name && !known.length) return ''
  return html`<div>
    <h3>${title}</h3>
    ${name && html`<p><b>${name}</b></p>`}
    <p class="lines">${known.join('\n')}</p>
  </div>`
}

export function weddingDetails(couple: Couple): Markup {
  const { detail } = couple
  const { ceremony_show, reception_show } = classicUserData(couple)
  const ceremony = [detail.cname, detail.cline1, detail.cline2, town(detail.ccity, detail.cregionname)]
  const reception = [detail.rname, detail.rline1, detail.rline2, town(detail.rcity, detail.rregionname)]
  // A place can be missing because it is switched off or because it has no data. Both cases give
  // '', and the filter removes them, so that an empty grid is not mistaken for content.
  const places = [
    ceremony_show ? place(isAnniversary(couple) ? 'Vow Renewal' : 'Ceremony', ceremony) : '',
    reception_show ? place(isAnniversary(couple) ? 'Celebration' : 'Reception', reception) : '',
  ].filter(Boolean)
  return places.length ? html`<div class="places">${places}</div>` : ''
}

/** Highlighted, because some guests know the old date. */
export function changeOfPlans(couple: Couple): Markup {
  const { change_of_plans: change } = classicUserData(couple)
  if (!change || change.deleted) return ''
  // The old date may be free text. Only a value shaped like 2031-05-09 goes through longDay;
  // something like "next spring" is printed as it stands.
  const isDay = /^\d{4}-\d\d-\d\d$/.test(change.old_date)
  return html`${change.message && lines(change.message)}
    <p class="aside">It was planned for ${isDay ? longDay(change.old_date) : change.old_date}.</p>`
}

/**
 * The destination decides: nights or a description without it show nothing. Missing or zero nights
 * are left out of the line.
 */
export function honeymoon({ detail }: Couple): Markup {
  const { destination, honeymoon_nights: nights, description } = detail
  if (!destination) return ''
  return html`<p><b>${destination}</b>${nights ? `, ${nights} nights` : ''}</p>
    ${description && lines(description)}`
}

export function travel(couple: Couple, { origin }: PageReader): Markup {
  // The defaults cover a section without module_data and module_data without a schema, so both end
  // as an empty list.
  const { schema = [] } = sectionOf(couple.website, 'TRAVEL_AND_ACCOMMODATION').module_data ?? {}
  if (!schema.length) return ''
  // The setting is compared with the string '1', so any other value, or none, leaves the flight
  // tip on. The tip still needs at least one hotel, because the function has returned by now
  // without one.
  const savesOnFlights = couple.classic.registry_settings.RIDUVER_LINK_HIDDEN !== '1'
  return html`<div class="places">
      ${schema.map(
        (hotel) =>
          html`<div>
            <h3>${linkTo(hotel.url, hotel.hotel_name)}</h3>
            <p>${town(hotel.street_address_first, hotel.city)}</p>
            <p>${hotel.description}</p>
            ${hotel.discount_code && html`<p class="aside">Code for our guests: <b>${hotel.discount_code}</b></p>`}
          </div>`,
      )}
    </div>
    ${savesOnFlights && html`<p>Flying in? ${linkTo(`${origin}/Riduver`, 'Save 10% on your flight')}</p>`}`
}

export function goodToKnow({ website }: Couple): Markup {
  const { body, link = [] } = sectionOf(website, 'GUEST_RESOURCES').module_data ?? {}
  // The name is the text of the link, so an entry without one is dropped. An entry without a url
  // stays, and linkTo gives its name as plain text.
  const links = link.filter(({ link_name }) => link_name)
  if (!body && !links.length) return ''
  return html`${body && lines(body)}
  ${links.map(({ url, link_name }) => html`<p>${linkTo(url, link_name)}</p>`)}`
}
