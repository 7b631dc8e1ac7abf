import { settings } from '../settings'

/**
 * Our accounts with the affiliate programs of stores and hotels, by name: a URL prefix for the destination, or an id.
 * These samples show the format of each.
 */
const sampleAccounts = {
  amazonTag: 'wishvale-20',
  radisson: 'https://radisson.partners.example/c/1?u=',
  marriott: 'https://stays.partners.example/camref:1/pubref:2/destination:',
  choiceHotels: 'https://stays.partners.example/camref:3/destination:',
  hotels: 'https://stays.partners.example/camref:4/destination:',
  travelocity: 'https://stays.partners.example/camref:5/destination:',
  target: 'https://target.partners.example/c/1',
  homeDepotHost: 'homedepot.partners.example',
  homeDepotCampaign: 'afl-wishvale',
  potteryBarn: 'https://pb.partners.example/c/1?u=',
  westElm: 'https://westelm.partners.example/c/1?u=',
  williamsSonoma: 'https://williams-sonoma.partners.example/c/1?u=',
  walmart: 'https://walmart.partners.example/c/1?subId1=site&veh=aff&sourceid=wishvale&u=',
  extendedStay: 'https://extendedstayamerica.partners.example/c/1?u=',
  kohls: 'https://kohls.partners.example/c/1?u=',
  surLaTable: 'https://surlatable.partners.example/click?sid=site&url=',
  bloomingdales: 'https://deep.partners.example/link?id=wishvale&mid=101&murl=',
  anthropologie: 'https://deep.partners.example/link?id=wishvale&mid=102&murl=',
  hilton: 'https://deep.partners.example/link?id=wishvale&mid=103&murl=',
  listedHosts: 'https://network.partners.example/links/1/',
  crateAndBarrel: 'https://cb.partners.example/c/1?u=',
  leCreuset: 'https://shops.partners.example/t/201?website=1&url=',
  shutterfly: 'https://shops.partners.example/t/202?website=1&url=',
  bookingAid: '1000001',
  macys: 'https://stores.partners.example/301?url=',
  bedBathAndBeyond: 'https://stores.partners.example/302?url=',
  etsy: 'https://crafts.partners.example/click?merchant=401&affiliate=1&clickref=site&ued=',
}

export type PartnerAccount = keyof typeof sampleAccounts

interface PartnerPrograms {
  /** Links to merchants without an account here stay unchanged. */
  accounts: Partial<Record<PartnerAccount, string>>
  /** Host names of the merchants that use the prefix `listedHosts`. */
  listedHosts: string[]
  /** Affiliate URLs of the partner hotels, by the class of their logo. Without one, the hotel's own site opens. */
  hotelEntries: Record<string, string>
}

export const IHG_HOST = 'www.ihg.com'

export const samplePrograms: PartnerPrograms = {
  accounts: sampleAccounts,
  listedHosts: [IHG_HOST, 'www.tripadvisor.com', 'www.tripadvisor.co.uk', 'www.wyndhamhotels.com'],
  hotelEntries: {},
}

/** A build sets its programs as JSON in `VITE_PARTNER_PROGRAMS`. */
export const partnerPrograms: PartnerPrograms = {
  ...(settings.environment === 'local'
    ? samplePrograms
    : { accounts: {}, listedHosts: [], hotelEntries: {} }),
  ...(JSON.parse(String(import.meta.env.VITE_PARTNER_PROGRAMS || '{}')) as Partial<PartnerPrograms>),
}
