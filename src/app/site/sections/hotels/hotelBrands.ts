/*
 * Picks the partner logo image for a hotel from the text of its link. getHotelLogo lower-cases the
 * link and hands it to logoIn, which walks the brand table from the top and then the sub-brands of
 * the brand it found. logoAddress turns the resulting name into an image URL under WV.cdn.
 */
import { WV } from '@/shell/session/wv'

/** The name of the logo, a part of the brand's URLs, and its sub-brands. The first match is used. */
type Brand = [logo: string, inLink: RegExp, subBrands?: Brand[]]

/**
 * The patterns are lower case, have no i flag and see the whole link, path and query included, so
 * the order decides: marriott.com/?from=hilton.com gives marriott3. A name with a dot brings its
 * own file extension, the others get .jpg.
 */
const brands: Brand[] = [
  ['marriott3', /marriott\./],
  ['booking', /(^|\.|\/\/)booking\./],
  ['atlantis', /atlantisbahamas\./],
  ['hilton_june2016', /hilton\./],
  ['accor', /accor(hotels)?\./],
  ['hotelscom', /(^|\.|\/\/)hotels\.com/],
  ['starwood', /starwood/, [['fourpoints', /\bfourpoints\b/], ['sheraton', /\bsheraton\b/], ['westin', /\bwestin\b/]]],
  ['wyndham', /wyndham/, [['wyndhamgrand', /wyndham-grand/], ['wyndhamgarden', /wyndham-garden/]]],
  ['radisson', /radisson/],
  ['crowneplaza', /crowneplaza/],
  ['holidayinn', /holidayinn|hiexpress/],
  ['staybridge', /staybridge/],
  ['candlewood', /candlewood/],
  ['choice', /choicehotels/, [
    ['clarion.png', /clarion-hotels/],
    ['comfortinn.png', /comfort-inn/],
    ['comfortsuites.png', /comfort-suites/],
    ['qualityinn.png', /quality-inn-hotels/],
    ['sleepinn', /sleep-inn-hotels/],
  ]],
  ['bestwestern', /bestwestern/],
  ['baymont', /baymontinns/],
  ['daysinn', /daysinn/],
  ['extendedstay', /extendedstayamerica/],
  ['howardjohnson', /hojo/],
  ['hawthorn', /hawthorn/],
  ['knightsinn', /knightsinn/],
  ['microtel', /microtelinn/],
  ['ramada', /ramada/],
  ['super8', /super8/],
  ['travelodge', /travelodge/],
  ['intercontinental', /intercontinental/],
  ['evenhotels', /evenhotels/],
  ['wingate', /wingate/],
  ['hualuxe', /\bcn\.ihg\./],
  ['hyatt', /hyatt/],
  ['americasbestvalue', /americasbestvalueinn/],
  ['laquinta', /\b(lq|laquinta)\./],
] // prettier-ignore

export const logoAddress = (logo: string) =>
  `${WV.cdn ?? ''}/_assets/images/partners/hotels/wv_hotel_${logo}${logo.includes('.') ? '' : '.jpg'}`

function logoIn(link: string, candidates: Brand[]): string | undefined {
  const [logo, , subBrands = []] = candidates.find(([, inLink]) => inLink.test(link)) ?? []
  // Sub-brands count once their parent has matched: starwoodhotels.com/sheraton/x gives sheraton,
  // /westinghouse falls back to starwood. Without a match, logo is undefined, which also ends the
  // recursion.
  return logo && (logoIn(link, subBrands) ?? logo)
}

/** The URL of the logo for a hotel's link; empty if there is none. */
export function getHotelLogo(url?: string | null): string {
  const logo = logoIn(url?.toLowerCase() ?? '', brands)
  return logo ? logoAddress(logo) : ''
}
