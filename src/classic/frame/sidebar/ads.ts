import { App } from '../../shell/app'
import { formClient } from '../../shell/requests/clients'

const AD_STAYS = 5_000

let cachedSidebarAd = ''
let pendingSidebarAdRefresh = 0

/** The markup of the advertisement in the side bar. It changes at most every few seconds. */
export function getSidebarAd(): string {
  if (Date.now() - pendingSidebarAdRefresh < AD_STAYS) return cachedSidebarAd
  pendingSidebarAdRefresh = Date.now()
  const ads = App.isMobile ? [] : App.sidebarAds
  cachedSidebarAd = ads[Math.floor(Math.random() * ads.length)] ?? ''
  return cachedSidebarAd
}

function count(kind: 'trackC' | 'trackV', id: string): void {
  formClient
    .get(`/${kind}/${encodeURIComponent(id)}${location.pathname}${location.search}`)
    .catch((error: unknown) => console.debug('The advertisement was not counted:', error))
}

/** The analytics names in the markup of advertisements, which are removed before it is shown. */
const advertIds = (markup: string) =>
  [...new DOMParser().parseFromString(markup, 'text/html').querySelectorAll('.advert')].map(({ id }) => id)

/** Reports to analytics that advertisements were shown or pressed. */
export function trackAds(scope: HTMLElement, markup: string): void {
  const adverts = scope.querySelectorAll<HTMLElement>('.advert')
  advertIds(markup).forEach((id, index) => {
    const advert = adverts[index]
    if (!id || !advert) return
    advert.addEventListener('click', () => count('trackC', id))
    if (advert.getClientRects().length) count('trackV', id)
  })
}
