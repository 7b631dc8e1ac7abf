import type { ServiceApp } from '../../app'
import { drawWordmark } from '../../pictures/wordmark'

/** Brands whose logo has another file name. */
const names: Record<string, string> = {
  marriott3: 'Marriott',
  hilton_june2016: 'Hilton',
  hotelscom: 'Hotels.com',
  fourpoints: 'Four Points',
  wyndhamgrand: 'Wyndham\nGrand',
  wyndhamgarden: 'Wyndham\nGarden',
  crowneplaza: 'Crowne\nPlaza',
  holidayinn: 'Holiday Inn',
  staybridge: 'Staybridge\nSuites',
  candlewood: 'Candlewood\nSuites',
  choice: 'Choice\nHotels',
  comfortinn: 'Comfort Inn',
  comfortsuites: 'Comfort\nSuites',
  qualityinn: 'Quality Inn',
  sleepinn: 'Sleep Inn',
  bestwestern: 'Best\nWestern',
  daysinn: 'Days Inn',
  extendedstay: 'Extended Stay\nAmerica',
  howardjohnson: 'Howard\nJohnson',
  knightsinn: 'Knights Inn',
  super8: 'Super 8',
  evenhotels: 'Even Hotels',
  americasbestvalue: 'Americas Best\nValue Inn',
  laquinta: 'La Quinta',
}

export function hotelLogoRoutes(app: ServiceApp): void {
  app.get('/_assets/images/partners/hotels/:file', (context) => {
    const logo = context.req.param('file').replace(/^wv_hotel_|\.\w+$/g, '')
    const name = Object.hasOwn(names, logo) ? names[logo] : undefined
    return context.body(drawWordmark(name ?? logo), 200, { 'Content-Type': 'image/svg+xml' })
  })
}
