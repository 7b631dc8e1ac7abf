import { reactive } from 'vue'
import { attempt } from '@/platform/attempt'
import { isRecord } from '@/shell/guards/shape'
import { startData } from './startData'

const KEY = 'SignupData'
const SIGNED_UP = 'signedUp'

export interface SignupPhone {
  /** Digits of the calling code. */
  country_code: string
  /** Two-letter country code. */
  country_characters: string
  /** Digits of the national number. */
  phone_number: string
  cannot_receive_sms: boolean
}

/** All answers of the sign-up. Dates are strings such as "2027-06-12". */
export interface SignupData {
  country: string | null
  currency: string
  destination: string
  destination_latitude: number | string
  destination_longitude: number | string
  destination_place_id: string
  destination_city: string
  destination_state: string
  destination_country: string
  destination_unknown: boolean
  email: string
  event_date: string | null
  /** Number of years, as digits. */
  anniversary_number: string | null
  anniversary_date: string | null
  original_date: string | null
  event_types: string[]
  selected_occasion: string
  items: unknown[]
  fname: string
  location: string
  location_place_id: string
  location_city: string
  location_state: string
  location_country: string
  lname: string
  legal_first_name: string
  legal_last_name: string
  partner_fname: string
  partner_lname: string
  phone: SignupPhone
  provider: string | null
  provider_user_id: string | null
  referrer: unknown
  showPayPal: boolean
  selectedPayPal: boolean
  abTestGroup: string | null
  sample: unknown
  /** The server uses this spelling. */
  departue_not_sure: boolean
  departure_date: string | null
  source_option: { option_id: number | null; option_name: string; option_comment: string }
  /** The new account. It is never read from storage. */
  user?: Record<string, unknown>
}

export const noPhone = (): SignupPhone => ({
  country_code: '',
  country_characters: '',
  phone_number: '',
  cannot_receive_sms: false,
})

const noAnswers = (): SignupData => ({
  country: null,
  currency: '',
  destination: '',
  destination_latitude: '',
  destination_longitude: '',
  destination_place_id: '',
  destination_city: '',
  destination_state: '',
  destination_country: '',
  destination_unknown: false,
  email: '',
  event_date: null,
  anniversary_number: null,
  anniversary_date: null,
  original_date: null,
  event_types: [],
  selected_occasion: '',
  items: [],
  fname: '',
  location: '',
  location_place_id: '',
  location_city: '',
  location_state: '',
  location_country: '',
  lname: '',
  legal_first_name: '',
  legal_last_name: '',
  partner_fname: '',
  partner_lname: '',
  phone: noPhone(),
  provider: null,
  provider_user_id: null,
  referrer: null,
  showPayPal: false,
  selectedPayPal: false,
  abTestGroup: null,
  sample: null,
  departue_not_sure: false,
  departure_date: null,
  source_option: { option_id: null, option_name: '', option_comment: '' },
})

type Answers = SignupData & Record<string, unknown>

function readStored(): Record<string, unknown> {
  try {
    const stored: unknown = JSON.parse(localStorage.getItem(KEY) ?? '{}')
    return isRecord(stored) ? stored : {}
  } catch (error) {
    console.error('The stored answers cannot be read:', error)
    return {}
  }
}

/** Older records have the registry types in `event_type`, as a list or a single value. */
function takeEventType(answers: Answers): void {
  const { event_type } = answers
  delete answers.event_type
  if (answers.event_types.length || !event_type) return
  answers.event_types = Array.isArray(event_type) ? (event_type as string[]) : [String(event_type)]
}

function loadSignupData(): SignupData {
  const blank = noAnswers()
  const answers: Answers = { ...blank, ...readStored() }
  delete answers.user
  if (!Array.isArray(answers.event_types)) answers.event_types = []
  if (!isRecord(answers.phone)) answers.phone = blank.phone
  takeEventType(answers)
  const shellUser = startData().shell_user ?? {}
  for (const [field, known] of Object.entries(shellUser)) if (known && !answers[field]) answers[field] = known
  if (Array.isArray(shellUser.event_types)) answers.event_types = [...shellUser.event_types]
  return answers
}

/** Back opens the sign-up again instead of the registry. */
export const forgetSignUp = () => attempt(() => sessionStorage.removeItem(SIGNED_UP))

let loaded: SignupData | undefined
let isAccountCreated = false
const record = () => (loaded ??= reactive(loadSignupData()))

export const SignupDataStore = {
  get<Field extends keyof SignupData>(field: Field): SignupData[Field] {
    return record()[field]
  },
  /** Stores the answer, also for a later visit. */
  set<Field extends keyof SignupData>(field: Field, value: SignupData[Field]): void {
    record()[field] = value
    if (isAccountCreated) return
    // Another couple has started to sign up in this browser session, so Back no longer redirects.
    forgetSignUp()
    try {
      localStorage.setItem(KEY, JSON.stringify(record()))
    } catch (error) {
      console.error('The answer is kept for this visit only:', error)
    }
  },
  /** Call this once the account exists: deletes the stored answers, but keeps them in memory for this page. */
  reset(): void {
    isAccountCreated = true
    attempt(() => localStorage.removeItem(KEY))
    attempt(() => sessionStorage.setItem(SIGNED_UP, 'true'))
  },
  typeIsActive: (type: string) => record().event_types.includes(type),
  removeDuplicateSpaces: (text: string) => text.trim().replace(/\s+/g, ' '),
}

export const hasAccount = () => SignupDataStore.get('user') !== undefined

/** Whether the account was created in this browser session, possibly before a reload. */
export const hasSignedUp = () => attempt(() => sessionStorage.getItem(SIGNED_UP)) === 'true'

/** Only couples who register for a journey are asked for a destination. */
export const hasDestination = () =>
  SignupDataStore.typeIsActive('honeymoon') || SignupDataStore.typeIsActive('trip')

/** Couples in the US with dollars choose a payment option later, in their settings. */
export const isUsUsd = () =>
  SignupDataStore.get('country') === 'US' && SignupDataStore.get('currency') === 'USD'
