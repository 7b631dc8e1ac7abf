/*
 * Turns a couple's record into the HTML of the classic page: a cover, an opening sheet with names
 * and date, a list of further sheets and a closing line. The functions that fill the listed sheets
 * return '' when they have nothing, and classicPageMarkup then drops the sheet or shows the couple
 * a hint in its place. Texts are interpolated through the html tag, which escapes strings, so a
 * name or message with "<" stays text.
 */
import { html } from 'hono/html'
import { classicUserData } from '../../records/classic/classic'
import type { Couple } from '../../records/couple'
import { contactPersonOf, isAnniversary, namesOf } from '../../records/facts'
import { longDay } from '../../records/moments'
import { gifts } from './gifts'
import { addressOf, lines, type Markup, type PageReader } from './parts'
import { changeOfPlans, goodToKnow, honeymoon, travel, weddingDetails } from './wedding'

/**
 * The photo needs both an id and a url; otherwise the interpolated value is empty and only the
 * drawing span remains.
 */
function cover({ classic }: Couple, { origin }: PageReader): Markup {
  // A couple without an own cover has no customcover, and the empty object keeps the destructuring
  // from throwing.
  const { id, url, position } = classic.designselection.customcover ?? {}
  // Number lets nothing but a number into the style attribute. The value moves the visible part
  // vertically: 0 shows the top of the photo, 100 the bottom, and a missing position gives 50%,
  // the middle.
  const photo =
    id &&
    url &&
    html`<img
      class="own_cover"
      src="${addressOf(url, origin)}"
      alt=""
      style="object-position: 50% ${Number(position ?? 50)}%"
    />`
  return html`<div class="cover"><span class="page_drawing"></span>${photo}</div>`
}

function opening(couple: Couple): Markup {
  const { date, date_coming_soon: isOpen, ccity } = couple.detail
  // A stored date is not shown while date_coming_soon is set, so both conditions must hold before
  // the day appears.
  const day = date && !isOpen ? longDay(date) : 'Date to be announced'
  // The filter drops a missing city, so that no separator is left dangling after the day.
  return html`<header class="sheet">
    <h1 id="names"><span>${namesOf(couple)}</span></h1>
    <span class="ornament"></span>
    <p id="date">${[day, ccity].filter(Boolean).join(' · ')}</p>
  </header>`
}

function slideshow(couple: Couple, { origin }: PageReader): Markup {
  const { slideshowPhotos } = classicUserData(couple, origin)
  if (!slideshowPhotos.length) return ''
  // The strip scrolls sideways and its scrollbar is hidden by the layout, so tabindex makes it
  // reachable for scrolling with the keyboard.
  return html`<div class="photos" role="group" aria-label="Photos" tabindex="0">
    ${slideshowPhotos.map(({ urlPrefix, urlImageId }) => html`<img src="${urlPrefix}${urlImageId}_l.jpg" alt="" />`)}
  </div>`
}

/**
 * Comments that are not marked visible are left out for every reader, the couple included. Inside
 * the inner map, message is the text of the comment and hides the message of the update.
 */
function updates({ websiteExtras }: Couple, { origin }: PageReader): Markup {
  const { bridge_thread: threads } = websiteExtras
  if (!threads.length) return ''
  return html`<ul class="updates">
    ${threads.map(({ message, fullImage, friendlyTime, comments }) => {
      const shown = comments.filter(({ visible }) => visible)
      return html`<li>
        ${fullImage && html`<img src="${addressOf(fullImage, origin)}" alt="" loading="lazy" />`}
        ${message && lines(message)}
        <p class="aside">${friendlyTime}</p>
        ${shown.map(({ fName, lName, message }) => html`<p><strong>${fName} ${lName}</strong> ${message}</p>`)}
      </li>`
    })}
  </ul>`
}

function guestBook({ websiteExtras }: Couple): Markup {
  const { guest_book: entries } = websiteExtras
  if (!entries.length) return ''
  return html`<ul class="comments">
    ${entries.map(
      ({ name, message }) =>
        html`<li>
          ${lines(message)}
          <p class="aside">${name}</p>
        </li>`,
    )}
  </ul>`
}

/**
 * The link leads to a contact address of the service that carries the site id, so the e-mail
 * address itself is not printed; it only decides whether the link appears. For the phone link
 * everything but digits and plus signs is removed, so "(0) 12-34" becomes "tel:01234", while the
 * visible text keeps its spelling.
 */
function contactPerson(couple: Couple, { origin }: PageReader): Markup {
  const contact = contactPersonOf(couple)
  if (!contact) return ''
  const { name, email, phone } = contact
  const address = `${origin}/email/contact/site/${couple.website.site.id}`
  return html`<p>${name} is happy to help.</p>
    ${email && html`<p><a href="${address}">Write to ${name}</a></p>`}
    ${phone && html`<p><a href="tel:${phone.replace(/[^\d+]/g, '')}">${phone}</a></p>`}`
}

/** Renders the classic page of a couple. The editor adds its pencils to the elements with these ids. */
export function classicPageMarkup(couple: Couple, reader: PageReader): string {
  const greeting = couple.detail.aboutcouple
  const [day, trip] = isAnniversary(couple)
    ? ['Our Anniversary', 'Our Anniversary Trip']
    : ['The Wedding', 'Our Honeymoon']
  // The order here is the order on the page. The ids are also used by selectors in the layout,
  // such as #g and #slideshow, so they must change together. An entry without a hint, such as
  // changed_plans, stays away while it is empty, even for the couple.
  const sheets: [id: string, title: string, content: Markup, hint?: string][] = [
    ['changed_plans', 'Our Plans Have Changed', changeOfPlans(couple)],
    ['g', '', greeting ? lines(greeting) : '', 'Welcome your guests in your own words.'],
    ['slideshow', '', slideshow(couple, reader), 'Photos of the two of you stand here.'],
    ['wedding_details', day, weddingDetails(couple), 'Tell your guests where to come.'],
    ['destination', trip, honeymoon(couple), 'Where are you going?'],
    ['r', 'Our Registry', gifts(couple, reader), 'Your wishes stand here.'],
    ['hotel_info', 'Where to Stay', travel(couple, reader), 'Hotels that you recommend stand here.'],
    ['information', 'Good to Know', goodToKnow(couple)],
    ['updates', 'Our Journey', updates(couple, reader), 'The updates that you post stand here.'],
    ['comments', 'From Our Guests', guestBook(couple), 'What your guests write to you stands here.'],
    ['c', 'Questions?', contactPerson(couple, reader), 'Who can your guests turn to?'],
  ]
  // This test relies on the plain '' of the section functions, since an html result is an object
  // and counts as true even if its text is empty. Guests get sheets with content; the couple also
  // gets empty ones that have a hint.
  const shown = sheets.filter(([, , content, hint]) => content || (reader.isCouple && hint))
  // String turns the html result into a plain string. Nothing interpolated may be a promise,
  // because html would then return a promise too.
  return String(
    html`${cover(couple, reader)}
      <div class="sheets">
        ${opening(couple)}
        ${shown.map(
          ([id, title, content, hint]) =>
            html`<section class="sheet" id="${id}">
              ${title && html`<h2>${title}</h2>`} ${content || html`<p class="aside">${hint}</p>`}
            </section>`,
        )}
      </div>
      <footer class="closing aside">${namesOf(couple)}</footer>`,
  )
}
