/*
 * Turns the couple's registry links into tiles with an id, a name, a logo and an outbound address.
 * One map of logos does two jobs: its key order ranks the tiles, and its values give the image
 * files, so moving an entry also moves that store's tile.
 */
import type { RegistryLink } from '@/shell/records/website'
import { WV } from '@/shell/session/wv'
import { outboundAddress } from '../../links/outboundLink'

/** The known stores in their order, with their logos. */
const logos = new Map([
  ['bedbathandbeyond', 'bedbathandbeyond.svg'],
  ['macys', 'macys.png'],
  ['rei', 'rei_coop.png'],
  ['michaelcfina', 'michaelcfina.png'],
  ['amazon', 'amazon.png'],
  ['potterybarn', 'potterybarn.png'],
  ['bloomingdales', 'bloomingdales.png'],
  ['anthropologie', 'anthropologie.png'],
  ['target', 'target.png'],
  ['surlatable', 'surlatable.png'],
  ['westelm', 'westelm.png'],
  ['crateandbarrel', 'crateandbarrelregistry.svg'],
  ['kohls', 'kohls.png'],
  ['walmart', 'walmart.png'],
  ['belk', 'belk.png'],
  ['jcpenny', 'jcpenney.png'],
  ['bestbuy', 'bestbuy.png'],
  ['williams-sonoma', 'williams-sonoma.png'],
  ['wayfair', 'wayfair.png'],
  ['cb2', 'cb2.png'],
])

/** The known stores come first, then stores without a brand, then unknown brands. */
const order = [...logos.keys(), null]
/**
 * Amazon, the fifth key, gets 4; a null brand gets 20, after the twenty known stores; a brand
 * missing from the list gets 21.
 */
const placeOf = ({ brand }: RegistryLink) => (order.includes(brand) ? order.indexOf(brand) : order.length)

/**
 * Sorts a copy, because `sort` would reorder the caller's array. The sort is stable, so links of
 * equal rank keep their given order.
 */
export const storeTiles = (links: RegistryLink[]) =>
  [...links]
    .sort((one, other) => placeOf(one) - placeOf(other))
    .map(({ id, brand, name, link }) => {
      // Without a known brand there is no file, and `logo` stays undefined instead of becoming a
      // broken image address.
      const file = logos.get(brand ?? '')
      const logo = file && `${WV.cdn ?? ''}/_assets/images/partners/registries/${file}`
      return { id, name: name || link, logo, href: outboundAddress(link) }
    })
