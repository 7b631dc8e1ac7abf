/*
 * Puts a pencil link on the editable parts of the previewed page and lines the links up.
 * addEditLinks has to run first, and again whenever the markup is replaced, because placeEditLinks
 * finds the links by the ids given there.
 */
import { h, render } from 'vue'
import IconSquarePen from '~icons/lucide/square-pen'
import { getString, type TextKey } from '../../../shell/texts'

/** The parts of the page that can be edited, by element id, with the screens for editing them. */
const editTargets: [id: string, hash: string, text: TextKey][] = [
  ['names', '#edit/yournames', 'spa_edit_couplenames'],
  ['date', '#edit/dateloc', 'lbl_wed_date_location'],
  ['slideshow', '#edit/photos', 'spa_photos'],
  ['destination', '#edit/regtype', 'spa_edit_regtype'],
  ['g', '#edit/greeting', 'lbl_greeting'],
  ['wedding_details', '#edit/dateloc', 'lbl_wed_date_location'],
  ['hotel_info', '#edit/hotels', 'hotel_info_for_guests'],
  ['flight_info', '#edit/flights', 'lbl_flight_info'],
  ['c', '#edit/contactperson', 'lbl_contact_person'],
  ['r', '#edit/regitems', 'lbl_reg_items'],
  ['comments', '#edit/guestsettings', 'spa_edit_guest_settings'],
]

const linkIn = (page: HTMLElement, id: string) => page.querySelector<HTMLElement>(`#edit-link-${id}`)

/** Adds a pencil to every editable part of the page. */
export function addEditLinks(page: HTMLElement): void {
  for (const [id, hash, text] of editTargets) {
    const part = page.querySelector(`#${id}`)
    // Skips parts that this page lacks and parts that have their pencil, so repeated calls add
    // nothing.
    if (!part || linkIn(page, id)) continue
    const link = document.createElement('a')
    Object.assign(link, { id: `edit-link-${id}`, className: 'edit_link', href: hash })
    // The icon is hidden from screen readers, so the link gets its name from this label.
    link.setAttribute('aria-label', `${getString('lbl_edit')}: ${getString(text)}`)
    render(h(IconSquarePen, { width: 20, height: 20, 'aria-hidden': true }), link)
    part.prepend(link)
  }
}

/** Aligns the pencils with the first one. On a plain page, that of the slideshow keeps its position. */
export function placeEditLinks(page: HTMLElement, isPlain: boolean): void {
  // Takes the first of the three that exists; without one there is nothing to align with.
  const reference = ['g', 'c', 'r'].map((id) => linkIn(page, id)).find(Boolean)
  if (!reference) return
  const edge = reference.getBoundingClientRect().right
  for (const id of [
    'names',
    'date',
    'slideshow',
    'destination',
    'wedding_details',
    'hotel_info',
    'flight_info',
  ]) {
    const link = linkIn(page, id)
    if (!link) continue
    if (id === 'slideshow' && isPlain) {
      link.style.right = ''
      continue
    }
    const distance = edge - link.getBoundingClientRect().right
    const { right } = getComputedStyle(link)
    // A computed value such as 'auto' cannot be calculated with, so that link stays where it is.
    if (distance === 0 || !right.endsWith('px')) continue
    // A smaller right value moves the link to the right: with the edge at 900, a link ending at
    // 880 and right at 5px, the distance of 20 gives -15px.
    link.style.right = `${parseFloat(right) - distance}px`
    if (id === 'names' || id === 'date') Object.assign(link.style, { width: '30px', height: '30px' })
  }
}
