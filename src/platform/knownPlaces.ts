import type { Place, PlaceSuggestion } from './places'

type Row = [
  city: string,
  stateName: string,
  stateCode: string,
  country: string,
  countryCode: string,
  latitude: number,
  longitude: number,
]

/** Where couples like to marry and to travel; a row without a city is a whole region or country. */
const rows: Row[] = [
  ['Amsterdam', 'North Holland', 'NH', 'Netherlands', 'NL', 52.3676, 4.9041],
  ['Athens', 'Attica', 'Attica', 'Greece', 'GR', 37.9838, 23.7275],
  ['Austin', 'Texas', 'TX', 'USA', 'US', 30.2672, -97.7431],
  ['', 'Bali', 'Bali', 'Indonesia', 'ID', -8.3405, 115.092],
  ['Barcelona', 'Catalonia', 'CT', 'Spain', 'ES', 41.3874, 2.1686],
  ['Bora Bora', '', '', 'French Polynesia', 'PF', -16.5004, -151.7415],
  ['Boston', 'Massachusetts', 'MA', 'USA', 'US', 42.3601, -71.0589],
  ['Cancún', 'Quintana Roo', 'Q.R.', 'Mexico', 'MX', 21.1619, -86.8515],
  ['Cape Town', 'Western Cape', 'WC', 'South Africa', 'ZA', -33.9249, 18.4241],
  ['Charleston', 'South Carolina', 'SC', 'USA', 'US', 32.7765, -79.9311],
  ['Chicago', 'Illinois', 'IL', 'USA', 'US', 41.8781, -87.6298],
  ['', '', '', 'Costa Rica', 'CR', 9.7489, -83.7534],
  ['Denver', 'Colorado', 'CO', 'USA', 'US', 39.7392, -104.9903],
  ['Edinburgh', 'Scotland', 'Scotland', 'UK', 'GB', 55.9533, -3.1883],
  ['Florence', 'Tuscany', 'Tuscany', 'Italy', 'IT', 43.7696, 11.2558],
  ['', 'Hawaii', 'HI', 'USA', 'US', 19.8968, -155.5828],
  ['Honolulu', 'Hawaii', 'HI', 'USA', 'US', 21.3099, -157.8581],
  ['', '', '', 'Iceland', 'IS', 64.9631, -19.0208],
  ['', '', '', 'Italy', 'IT', 41.8719, 12.5674],
  ['Kyoto', 'Kyoto', 'Kyoto', 'Japan', 'JP', 35.0116, 135.7681],
  ['Las Vegas', 'Nevada', 'NV', 'USA', 'US', 36.1716, -115.1391],
  ['Lisbon', 'Lisbon', 'Lisbon', 'Portugal', 'PT', 38.7223, -9.1393],
  ['London', 'England', 'England', 'UK', 'GB', 51.5072, -0.1276],
  ['Los Angeles', 'California', 'CA', 'USA', 'US', 34.0549, -118.2426],
  ['Madrid', 'Community of Madrid', 'MD', 'Spain', 'ES', 40.4168, -3.7038],
  ['', '', '', 'Maldives', 'MV', 3.2028, 73.2207],
  ['Maui', 'Hawaii', 'HI', 'USA', 'US', 20.7984, -156.3319],
  ['Mexico City', 'Mexico City', 'CDMX', 'Mexico', 'MX', 19.4326, -99.1332],
  ['Miami', 'Florida', 'FL', 'USA', 'US', 25.7617, -80.1918],
  ['Montreal', 'Quebec', 'QC', 'Canada', 'CA', 45.5019, -73.5674],
  ['Napa', 'California', 'CA', 'USA', 'US', 38.2975, -122.2869],
  ['Nashville', 'Tennessee', 'TN', 'USA', 'US', 36.1627, -86.7816],
  ['New Orleans', 'Louisiana', 'LA', 'USA', 'US', 29.9511, -90.0715],
  ['New York', 'New York', 'NY', 'USA', 'US', 40.7128, -74.006],
  ['Oia', 'South Aegean', 'South Aegean', 'Greece', 'GR', 36.4618, 25.3753],
  ['Paris', 'Île-de-France', 'IDF', 'France', 'FR', 48.8575, 2.3514],
  ['Portland', 'Oregon', 'OR', 'USA', 'US', 45.5152, -122.6784],
  ['Queenstown', 'Otago', 'Otago', 'New Zealand', 'NZ', -45.0302, 168.6616],
  ['Reykjavík', '', '', 'Iceland', 'IS', 64.1466, -21.9426],
  ['Rome', 'Lazio', 'Lazio', 'Italy', 'IT', 41.8967, 12.4822],
  ['San Diego', 'California', 'CA', 'USA', 'US', 32.7157, -117.1611],
  ['San Francisco', 'California', 'CA', 'USA', 'US', 37.7749, -122.4194],
  ['Santorini', 'South Aegean', 'South Aegean', 'Greece', 'GR', 36.3932, 25.4615],
  ['Savannah', 'Georgia', 'GA', 'USA', 'US', 32.0809, -81.0912],
  ['Seattle', 'Washington', 'WA', 'USA', 'US', 47.6061, -122.3328],
  ['Sydney', 'New South Wales', 'NSW', 'Australia', 'AU', -33.8688, 151.2093],
  ['Tokyo', 'Tokyo', 'Tokyo', 'Japan', 'JP', 35.6764, 139.65],
  ['Toronto', 'Ontario', 'ON', 'Canada', 'CA', 43.6532, -79.3832],
  ['Tulum', 'Quintana Roo', 'Q.R.', 'Mexico', 'MX', 20.2114, -87.4654],
  ['Vancouver', 'British Columbia', 'BC', 'Canada', 'CA', 49.2827, -123.1207],
  ['Venice', 'Veneto', 'Veneto', 'Italy', 'IT', 45.4408, 12.3155],
]

const MOST = 5
const STATES_SHOWN_IN = ['US', 'CA', 'AU']

function describe([city, stateName, stateCode, country, countryCode]: Row): string {
  const state = city ? (STATES_SHOWN_IN.includes(countryCode) ? stateCode : '') : stateName
  return [city, state, country].filter(Boolean).join(', ')
}

const plain = (text: string) =>
  text
    .normalize('NFD')
    .replace(/\p{Mark}/gu, '')
    .toLowerCase()

const words = (text: string) =>
  plain(text)
    .split(/[\s,]+/)
    .filter(Boolean)

const knownPlaces = rows.map((row) => {
  const [city, stateName, stateCode, country, countryCode, latitude, longitude] = row
  const description = describe(row)
  const placeId = `known:${plain(description).replace(/\W+/g, '-')}`
  const name = city || stateName || country
  const suggestion: PlaceSuggestion = { placeId, name, description }
  const place: Place = { placeId, city, stateName, stateCode, country: countryCode, latitude, longitude }
  return { suggestion, place, words: words([...row.slice(0, 5)].join(' ')) }
})

export function suggestKnownPlaces(text: string): PlaceSuggestion[] {
  const typed = words(text)
  return knownPlaces
    .filter((known) => typed.every((start) => known.words.some((word) => word.startsWith(start))))
    .slice(0, MOST)
    .map(({ suggestion }) => suggestion)
}

export function findKnownPlace(placeId: string): Place | undefined {
  return knownPlaces.find(({ place }) => place.placeId === placeId)?.place
}
