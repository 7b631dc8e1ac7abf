import { loadCampaignParams } from '../campaignParams'
import type { SignupDataStore } from '../signupData'

/** The answers in the format of the server. The password is never stored, so it is passed in. */
export function signupBody({ get }: Pick<typeof SignupDataStore, 'get'>, password: string) {
  const { utm, utm_captured_at } = loadCampaignParams()
  const provider = get('provider')
  return {
    country: get('country'),
    currency: get('currency'),
    destination: {
      destination: get('destination'),
      latitude: get('destination_latitude'),
      longitude: get('destination_longitude'),
      city: get('destination_city'),
      place_id: get('destination_place_id'),
      state: get('destination_state'),
      country: get('destination_country'),
    },
    destination_unknown: get('destination_unknown'),
    email: get('email'),
    event_date: get('event_date'),
    original_wedding_date: get('original_date'),
    event_types: get('event_types'),
    selected_occasion: get('selected_occasion'),
    items: get('items'),
    first_name: get('fname'),
    last_name: get('lname'),
    location: {
      location: get('location'),
      place_id: get('location_place_id'),
      city: get('location_city'),
      state: get('location_state'),
      country: get('location_country'),
    },
    partner_first_name: get('partner_fname'),
    partner_last_name: get('partner_lname'),
    legal_first_name: get('legal_first_name'),
    legal_last_name: get('legal_last_name'),
    password: password || null,
    phone: get('phone'),
    referrer: get('referrer'),
    shown_paypal: get('showPayPal'),
    selected_paypal: get('selectedPayPal'),
    sample: get('sample'),
    ab_test_group: get('abTestGroup'),
    departure_date: get('departure_date'),
    departue_not_sure: get('departue_not_sure'),
    source_option: get('source_option'),
    anniversary_number: get('anniversary_number'),
    anniversary_date: get('anniversary_date'),
    utm,
    utm_captured_at,
    ...(provider && { provider, provider_user_id: get('provider_user_id') }),
  }
}

export type SignupBody = ReturnType<typeof signupBody>
