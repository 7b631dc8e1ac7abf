import { App } from '../../shell/app'
import { formClient } from '../../shell/requests/clients'

const AD_STAYS = 5_000

let cachedSidebarAd = ''
let pendingSidebarAdRefresh = 0

/** Markup of the side bar's advertisement; a new one at most every few seconds. Call it from a hook. */
export function getSidebarAd(): string {
  if (Date.now() - pendingSidebarAdRefresh < AD_STAYS) return cachedSidebarAd
  pendingSidebarAdRefresh = Date.now()
  const ads = App.isMobile ? [] : (App.sidebarAds ?? [])
  cachedSidebarAd = ads[Math.floor(Math.random() * ads.length)] ?? ''
  return cachedSidebarAd
}

function count(kind: 'trackC' | 'trackV', id: string): void {
  formClient
    .get(`/${kind}/${encodeURIComponent(id)}${location.pathname}${location.search}`)
    .catch((error: unknown) => console.debug('The advertisement was not counted:', error))
}

/** The names under which a snippet's advertisements are counted; the page shows them without. */
const advertIds = (markup: string) =>
  [...new DOMParser().parseFromString(markup, 'text/html').querySelectorAll('.advert')].map(({ id }) => id)

/** Counts that the advertisements of a snippet are seen, and every tap on them. */
export function trackAds(scope: HTMLElement, markup: string): void {
  const adverts = scope.querySelectorAll<HTMLElement>('.advert')
  advertIds(markup).forEach((id, index) => {
    const advert = adverts[index]
    if (!id || !advert) return
    advert.addEventListener('click', () => count('trackC', id))
    if (advert.getClientRects().length) count('trackV', id)
  })
}
