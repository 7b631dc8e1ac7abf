/*
 * Builds the sample guest list for a profile, together with the RSVP form, the answers, the sent
 * messages and the contact book. `createGuests` decides on the number of guests, `createParties`
 * divides them into parties, and answers and messages are then derived from those same groups, so
 * guest ids and addresses agree everywhere. The parties contain nothing random: names, addresses
 * and gaps follow from running numbers, so the same total and country give the same parties. Only
 * a settled couple starts with questions, answers and messages.
 */
import type { ContactBook } from '@/shell/records/contacts'
import type {
  RsvpAnswerMap,
  RsvpGuest,
  RsvpGuestGroup,
  RsvpMessage,
  RsvpQuestion,
  RsvpSettings,
} from '@/shell/records/guests'
import type { Account } from './account'
import { createContactBook } from './contactBook'
import { nextSummer } from './moments'
import { coupleName, type Profile } from './profile'

export interface Guests {
  groups: RsvpGuestGroup[]
  /** The highest id so far. Ids of deleted guests and parties are not used again. */
  lastId: number
  questions: RsvpQuestion[]
  settings: RsvpSettings
  /**
   * Keyed by question id, then by guest id. A guest who has not answered a question has no entry
   * under it.
   */
  answers: RsvpAnswerMap
  /** The names that guests have given to their companions, by guest, the newest last. The couple can replace them. */
  companions: Partial<Record<number, string[]>>
  messages: (RsvpMessage & { recipients?: string[]; photo?: string })[]
  contactBook: ContactBook
}

export const titles = ['Mr.', 'Mrs.', 'Ms.', 'Mx.', 'Dr.', 'Mr. & Mrs.']

/**
 * Each entry is a title and one first name with a single space between them, because `createParty`
 * splits there and uses the first two parts.
 */
const firstNames =
  `Mr. Daniel, Ms. Grace, Mr. Tomás, Mrs. Hannah, Ms. Mia, Mr. Oliver, Dr. Amara, Mr. Henrik, Ms. Lucía,
  Mr. Samuel, Mrs. Eleanor, Mr. Kenji, Ms. Priya, Mr. Noah, Mrs. Ingrid, Mr. Mateo, Ms. Chloe, Mr. Isaac, Ms. Freya,
  Dr. Elias, Ms. Yasmin, Mr. Hugo, Mrs. Margaret, Mr. Theo, Ms. Zora, Mr. Felix, Ms. Aoife, Mr. Rafael, Mrs. Ruth,
  Mr. Caleb, Ms. Naomi, Mr. Emil, Ms. Clara, Mr. Arjun, Ms. Beatrice, Mr. Leon, Ms. Wren`.split(/,\s+/)

const families =
  `Weber, Okafor, Silva, Lindqvist, Carter, O'Brien, Nakamura, Haddad, Fernández, Brooks, Kowalska, Patel,
  Moreau, Andersen, Whitfield, Costa, Nguyen, Fraser, Rossi, Adeyemi, Holm, Castillo, Bennett, Ivanova, Clarke, Mendes,
  Schwartz, Hughes, Larsen, Dubois, Quinn`.split(/,\s+/)

/**
 * Ten parties make 24 guests, then the sizes repeat. 62 guests therefore fill 26 parties.
 */
const partySizes = [4, 2, 1, 2, 3, 2, 1, 2, 5, 2]

const towns: Record<string, [city: string, state: string, zip: string][]> = {
  US: [
    ['Portland', 'Oregon', '97205'],
    ['Monterey', 'California', '93940'],
    ['Austin', 'Texas', '78704'],
    ['Chicago', 'Illinois', '60614'],
  ],
  GB: [
    ['Bristol', 'England', 'BS1 4ST'],
    ['Edinburgh', 'Scotland', 'EH3 9QN'],
    ['Cardiff', 'Wales', 'CF10 1EP'],
  ],
}
const streets = ['Alder Street', 'Harbour Lane', 'Mill Road', 'Orchard Avenue', 'Station Road']

/** Returns the same value for the same index, by repeating the list. */
function at<Value>(list: readonly Value[], index: number): Value {
  return list[index % list.length] as Value
}

/**
 * NFD separates an accent from its letter, so that only the accent is dropped: "Tomás" becomes
 * "tomas". Without this step the whole "á" would be lost.
 */
const mailName = (text: string) =>
  text
    .normalize('NFD')
    .replaceAll(/[^a-z]/gi, '')
    .toLowerCase()

/**
 * `firstGuest` is the number of guests in all earlier parties. It keeps guest ids consecutive
 * across parties, while the party number alone decides the family name and the postal address.
 */
function createParty(party: number, firstGuest: number, size: number, country_code: string): RsvpGuestGroup {
  const lname = at(families, party)
  const [city, state, zip_code] = at(towns[country_code] ?? [], party)
  // After 31 parties the family names repeat. Party 31 is "Weber" again, and its mail addresses
  // end in "weber31" to differ from those of party 0.
  const again = party >= families.length ? String(party) : ''
  const guests = Array.from({ length: size }, (_, place): RsvpGuest => {
    const number = firstGuest + place
    const [title = '', fname = ''] = at(firstNames, number).split(' ')
    // The second guest in some parties of two is a companion whose name is not known yet, for
    // example in parties 3 and 13.
    const isCompanion = size === 2 && party % 5 === 3 && place === 1
    // Leaves some guests without mail: everyone after the second in a party, unnamed companions,
    // and the whole of parties 10, 21 and so on.
    const hasMail = place < 2 && !isCompanion && party % 11 !== 10
    return {
      id: 1001 + number,
      guest_group_id: 301 + party,
      title: isCompanion ? null : title,
      fname: isCompanion ? null : fname,
      lname: isCompanion ? null : lname,
      email: hasMail ? `${mailName(fname)}.${mailName(lname)}${again}@example.com` : null,
      phone: place === 0 ? `50355501${String(number % 100).padStart(2, '0')}` : null,
      address1: `${party + 3} ${at(streets, party)}`,
      address2: null,
      city,
      state,
      zip_code,
      country_code,
      is_wedding_guest: true,
      is_wedding_party: party < 6 && place === 1,
      address_from_main: place > 0,
    }
  })
  return { id: 301 + party, guests }
}

function createParties(total: number, country: string): RsvpGuestGroup[] {
  const groups: RsvpGuestGroup[] = []
  for (let placed = 0; placed < total;) {
    // The last party is cut to fit, so the sizes add up to exactly `total`: 5 guests become
    // parties of 4 and 1.
    const size = Math.min(at(partySizes, groups.length), total - placed)
    groups.push(createParty(groups.length, placed, size, country))
    placed += size
  }
  return groups
}

/**
 * Form and sample answers share these two texts, because an answer is stored as the text of its
 * option.
 */
const COMES = 'Yes, I will be there'
export const STAYS = 'No, I cannot make it'

/** The initial RSVP form. */
export const startingForm = (): RsvpQuestion[] => [
  {
    id: 1,
    question: 'Will you be in attendance?',
    question_type: 'MULTIPLE_CHOICE',
    options: [COMES, STAYS],
    required: true,
    locked: true,
  },
  {
    id: 2,
    question: 'Which meal would you like?',
    question_type: 'MULTIPLE_CHOICE',
    options: ['Fish', 'Beef', 'Vegetarian'],
    required: false,
  },
]

/**
 * Its id is the key of the song answers in `createAnswers`. `createGuests` adds a copy, so that a
 * change to one couple's question does not reach this constant.
 */
const songQuestion: RsvpQuestion = {
  id: 3,
  question: 'Which song gets you onto the dance floor?',
  question_type: 'FREE_ANSWER',
}
const songs = ['Anything with a trumpet', 'September', 'Only the slow ones', 'You will not get me there']

/** Two of three parties have answered. */
function createAnswers(groups: RsvpGuestGroup[]): RsvpAnswerMap {
  const guests = groups.filter((_, party) => party % 3 !== 2).flatMap((group) => group.guests)
  // Ids divisible by 7 decline, beginning with 1001. They get no meal and no song.
  const coming = guests.filter(({ id }) => id % 7 !== 0)
  // Optional questions keep gaps: ids divisible by 5 have no meal, even ids no song. Guest 1003
  // comes, eats beef (1003 % 3 is 1) and has the last song answer (1003 % 4 is 3).
  return {
    1: Object.fromEntries(guests.map(({ id }) => [id, id % 7 === 0 ? STAYS : COMES])),
    2: Object.fromEntries(
      coming.filter(({ id }) => id % 5).map(({ id }) => [id, at(['Fish', 'Beef', 'Vegetarian'], id)]),
    ),
    3: Object.fromEntries(coming.filter(({ id }) => id % 2).map(({ id }) => [id, at(songs, id)])),
  }
}

function createMessages(profile: Profile, groups: RsvpGuestGroup[]): Guests['messages'] {
  const subjects = [
    'Just a Little Reminder to RSVP!',
    'Our wedding web page',
    'Where to stay',
    'Save the date',
  ]
  // Guests without mail are left out, since an empty array adds nothing in `flatMap`.
  const addresses = groups.flatMap(({ guests }) => guests.flatMap(({ email }) => email ?? []))
  // Adds two notes about a gift to the samples.
  const count = profile.hasSamples ? 11 : 13
  // Ids count down, so the message with the highest id comes first.
  return Array.from({ length: count }, (_, index) => ({
    id: count - index,
    subject: at(subjects, index),
    sent_text: `Sent to ${12 + index * 3} guests`,
    recipients: addresses.slice(0, 12 + index * 3),
    email_content: `Dear friends,\nour big day is getting closer. All you need to know is on our page.\n${coupleName(profile)}`,
  }))
}

export function createGuests(profile: Profile, account: Account): Guests {
  const { progress, countrycode } = profile
  const isSettled = progress === 'settled'
  // A number in the profile wins, even 0. The progress decides only if there is none.
  const total = profile.guests ?? { new: 0, halfway: 14, settled: 62 }[progress]
  const groups = createParties(total, countrycode)
  // Guest ids begin at 1001, so 1000 + `total` is the id of the last guest: 1062 for 62 guests.
  // Party ids begin at 301 and stay below that.
  return {
    groups,
    lastId: 1000 + total,
    questions: isSettled ? [...startingForm(), { ...songQuestion }] : [],
    settings: {
      rsvp_form_enabled: isSettled,
      deadline_date: isSettled ? `${nextSummer().slice(0, 4)}-05-01` : null,
      show_link_on_site: isSettled,
      rsvp_password: null,
      show_suggestions: true,
      show_help: true,
    },
    answers: isSettled ? createAnswers(groups) : {},
    companions: {},
    messages: isSettled ? createMessages(profile, groups) : [],
    contactBook: createContactBook(profile, groups, account),
  }
}
