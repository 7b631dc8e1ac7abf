/*
 * Supplies the fixed offers for the dashboard and the larger table of travel deals. The dashboard
 * offers go through one helper that fills in their shared fields. The travel deals are computed
 * once, when the module loads, by crossing the places with the kinds. The ids in the destination
 * and kind tables tie the deals to their filters, so renumbering one table means adjusting the
 * rows that refer to it.
 */
import type { DashDeal } from '@/shell/records/deals'
import type { TravelDeal, TravelDealType, TravelDestination } from '@/shell/records/travelDeals'

/**
 * The id also becomes the last part of the button URL. The code group starts as null, and an offer
 * that has one overrides it afterwards.
 */
const offer = (id: number, title: string, subtitle: string, body: string, scene: string): DashDeal => ({
  id,
  title,
  subtitle,
  body,
  img_src: `_assets/images/deals/${scene}.jpg`,
  button_url: `https://deals.example/${id}`,
  button_text: 'View Offer',
  code_group_id: null,
  tracking_pixel: null,
})

/**
 * An override has to follow the spread, or the helper's null would win. Group 8 also appears in
 * emptyCodeGroups, which makes Harbour Air the offer without codes left.
 */
export const dashDeals: DashDeal[] = [
  offer(1, 'Fern Hotels', '<b>15% off</b> your first stay', 'Over 200 small hotels between sea and summit.', 'mountains-51'),
  { ...offer(2, 'Paper Moon Prints', 'Save-the-dates from <b>$0.60</b>', 'Thick cotton paper, posted within two days.', 'table-52'), code_group_id: 7 },
  offer(3, 'Bluebird Rail', 'Two for one on night trains', 'Wake up somewhere new.', 'city-53'),
  { ...offer(4, 'Harbour Air', '$50 off flights for two', 'Book until the end of the season.', 'coast-54'), code_group_id: 8 },
] // prettier-ignore

/** Offers whose personal codes have run out. */
export const emptyCodeGroups = [8]

export const destinations: TravelDestination[] = [
  { id: 1, destination: 'Caribbean' },
  { id: 2, destination: 'Europe' },
  { id: 3, destination: 'Hawaii' },
  { id: 4, destination: 'Asia' },
  { id: 5, destination: 'North America' },
]

const kinds = [
  { id: 1, name: 'Hotels & Resorts', icon: 'hotel' },
  { id: 2, name: 'Flights', icon: 'plane' },
  { id: 3, name: 'Cruises', icon: 'ship' },
  { id: 4, name: 'Activities', icon: 'map' },
]

export const travelDealTypes: TravelDealType[] = kinds.map(({ id, name }) => ({ id, name }))

/**
 * Picked by column, so the order has to match kinds: column 1 is flights and gives the second
 * brand.
 */
const brands = ['Fern Hotels', 'Harbour Air', 'Saltwater Cruises', 'Wander & Co'] as const
/**
 * The number is an id from destinations, and the last entry starts the picture's file name.
 */
const places = [
  ['Bali', 4, 'coast'],
  ['Tuscany', 2, 'mountains'],
  ['Maui', 3, 'coast'],
  ['Lisbon', 2, 'city'],
  ['St Lucia', 1, 'lake'],
  ['Kyoto', 4, 'city'],
  ['Banff', 5, 'lake'],
] as const
/**
 * The keys are the ids of kinds. A kind without an entry here would make the call in travelDeals
 * throw.
 */
const titles = {
  1: (place: string) => [`Four Nights in ${place}`, 'The fourth night is on the house, breakfast included.'],
  2: (place: string) => [`Fly to ${place} for Two`, 'Seats together and a bag each.'],
  3: (place: string) => [`Sail Around ${place}`, 'Seven nights with balcony cabins for newlyweds.'],
  4: (place: string) => [`A Day Out in ${place}`, 'Small groups, local guides and lunch.'],
} as const

/** 28 deals, for three pages, with all combinations of place and kind. */
export const travelDeals: TravelDeal[] = places.flatMap(([place, destination_id, scene], row) =>
  kinds.map(({ id: travel_type_id, name, icon }, column) => {
    // Ids run on from row to row, starting at 1. Maui is row 2, so its hotel deal gets 2 * 4 + 0 +
    // 1 = 9.
    const id = row * kinds.length + column + 1
    const [title = '', description = ''] = titles[travel_type_id as keyof typeof titles](place)
    // The remainders spread gaps and extras over the list. Deal 9 has no brand (9 % 9 = 0), the
    // code WISH9, the badge (9 % 4 = 1) and the urgency text (9 % 7 = 2), while deal 8 has an
    // empty image.
    return {
      id,
      title,
      description,
      brand_name: id % 9 === 0 ? null : (brands[column] ?? null),
      image: id % 8 === 0 ? '' : `_assets/images/deals/${scene}-${id}.jpg`,
      link_url: `https://deals.example/travel/${id}`,
      button_text: 'Get Deal',
      promo_code: id % 3 === 0 ? `WISH${id}` : null,
      destination_id,
      travel_type_id,
      travel_type: { name, icon },
      discount_badge: id % 4 === 1 ? '20% off' : null,
      urgency_text: id % 7 === 2 ? 'Ends this month' : null,
    }
  }),
)
