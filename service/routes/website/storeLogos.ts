/*
 * Answers a request for a store's logo with an SVG wordmark drawn from the store's name.
 */
import type { ServiceApp } from '../../app'
import { drawWordmark } from '../../pictures/wordmark'

/** Stores whose logo has another file name. */
const names = new Map([
  ['bedbathandbeyond', 'Bed Bath\n& Beyond'],
  ['macys', 'Macy’s'],
  ['rei_coop', 'REI Co-op'],
  ['michaelcfina', 'Michael C.\nFina'],
  ['potterybarn', 'Pottery Barn'],
  ['surlatable', 'Sur La Table'],
  ['westelm', 'West Elm'],
  ['crateandbarrelregistry', 'Crate &\nBarrel'],
  ['kohls', 'Kohl’s'],
  ['bestbuy', 'Best Buy'],
  ['williams-sonoma', 'Williams\nSonoma'],
])

export function storeLogoRoutes(app: ServiceApp): void {
  app.get('/_assets/images/partners/registries/:file', (context) => {
    // Only the last extension is cut off, so `macys.png` is looked up as `macys`. A name that the
    // map lacks is drawn as it stands.
    const logo = context.req.param('file').replace(/\.\w+$/, '')
    return context.body(drawWordmark(names.get(logo) ?? logo), 200, { 'Content-Type': 'image/svg+xml' })
  })
}
