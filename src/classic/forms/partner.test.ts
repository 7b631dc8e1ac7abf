/*
 * Checks that saving a form on one phone neither loses nor undoes what the partner has stored from
 * another. Most tests open a screen on a copy of the record, change the mock server's couple
 * directly so that the screen holds old data, then fill in fields and press Save. Tables supply
 * the forms for the shared tests, and single cases follow them. Where both have touched the same
 * thing, the first Save has to stop with a message. A second one then goes through, except for an
 * entry that has been deleted.
 */
import userEvent from '@testing-library/user-event'
import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { h, type Component } from 'vue'
import { classicUserData } from '@service/records/classic/classic'
import { groupsOf, setGroups, WEDDING_PARTY } from '@service/records/contactBook'
import { changeSection, changeWedding } from '@service/records/facts'
import { give, recordGift } from '@service/records/money/giving'
import type { Photo } from '@service/records/photos'
import { addItem } from '@service/records/registry'
import { sectionOf } from '@service/records/website'
import { openClassicPage } from '@tests/support/classicPage'
import { saveAgainAndAgain } from '@tests/support/ownSaves'
import { recordChanges } from '@tests/support/recordChanges'
import { copyOf } from '@/shell/forms/values'
import { readAs } from '@/shell/guards/shape'
import HotelAdd from '../editing/links/HotelAdd.vue'
import HotelEdit from '../editing/links/HotelEdit.vue'
import RegistryPartnerAdd from '../editing/links/RegistryPartnerAdd.vue'
import RegistryPartnerEdit from '../editing/links/RegistryPartnerEdit.vue'
import RegistryItemsAddItem from '../editing/items/editor/RegistryItemsAddItem.vue'
import RegistryItemsEditItem from '../editing/items/editor/RegistryItemsEditItem.vue'
import { rowsOf } from '../editing/items/list/listRows'
import RegistryItems from '../editing/items/list/RegistryItems.vue'
import Photos from '../editing/photos/slideshow/Photos.vue'
import AdditionalInfo from '../editing/texts/AdditionalInfo.vue'
import ContactPerson from '../editing/texts/ContactPerson.vue'
import Greeting from '../editing/texts/Greeting.vue'
import DateLocation from '../editing/wedding/DateLocation.vue'
import GiftsEditItem from '../gifts/gift/GiftsEditItem.vue'
import GiftsItem from '../gifts/gift/GiftsItem.vue'
import PaymentsCustom from '../gifts/payments/PaymentsCustom.vue'
import PaymentsOffline from '../gifts/payments/PaymentsOffline.vue'
import ContactsEdit from '../sharing/contacts/ContactsEdit.vue'
import { App } from '../shell/app'
import { router } from '../shell/navigation/router'
import { reloadUserData } from '../shell/start/appData'
import { isUserData } from '../shell/start/userData'

type Couple = ReturnType<typeof openClassicPage>['service']['couple']

/** The code of payments by card into the balance. */
const CARD = 8
/**
 * These three are ids of items in the sample registry. They serve both to find the item on the
 * server and, as text, as the argument of the edit screen.
 */
const CASSEROLE = 111
const GIFT_CARD = 113
const HIKE = 106

/**
 * The id has to exist: the exclamation mark only silences the type checker, and a missing item
 * would surface later as an error on undefined.
 */
const itemOf = ({ registry }: Couple, id: number) => registry.items.find((item) => item.id === id)!
const recordedGift = ({ gifts }: Couple) => gifts.purchased.find(({ usercreated }) => usercreated)!
/**
 * A section without module data counts as having no hotels, so callers can spread or index the
 * result.
 */
const hotelsOf = ({ website }: Couple) =>
  sectionOf(website, 'TRAVEL_AND_ACCOMMODATION').module_data?.schema ?? []
/**
 * Takes the whole list, so a caller that wants to keep the present hotels has to spread
 * hotelsOf(couple) into it.
 */
const changeHotels = (couple: Couple, schema: ReturnType<typeof hotelsOf>) =>
  changeSection(couple, 'TRAVEL_AND_ACCOMMODATION', { schema })

/** The fields of the ceremony ("c") or the reception ("r"). */
const placeFields = (letter: 'c' | 'r', fields: object): Partial<Couple['detail']> =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [letter + name, value]))

/**
 * With the letter “r” these become rname, rline1, rcity and so on, all null. That leaves the
 * reception without a place, which is when the form suggests a town for it.
 */
const noPlace = { name: null, line1: null, city: null, regionid: null, regionname: null, countryid: null, countryname: null, zip: null } // prettier-ignore

const containing = (fields: object): unknown => expect.objectContaining(fields)
/**
 * Returns a function because the item can be looked up only after the test has run, when the
 * couple is at hand.
 */
const itemIs = (id: number, fields: object) => (couple: Couple) =>
  expect(itemOf(couple, id)).toMatchObject(fields)

/** One phone has a screen open, while the partner changes something on the other one. */
function openOnTwoPhones(screenShown: Component, argument = '', start?: (couple: Couple) => unknown) {
  const page = openClassicPage()
  // Runs before the record is copied, so the screen knows what `start` changes. What a test
  // changes after this function has returned is known to the server alone.
  start?.(page.service.couple)
  // A copy, because the mock server changes its records in place.
  App.userData = readAs(copyOf(classicUserData(page.service.couple)), isUserData, 'the couple’s record')
  // A contact's id stands at index 3 of its entry and is known only once the page is open, so the
  // tables write “first” in its place.
  const contact = String(page.service.couple.guests.contactBook.contacts[0]![3])
  // Nothing navigates in these tests, so the router is set by hand, and before the render, because
  // the screen reads its argument from there.
  Object.assign(router, { argument: argument === 'first' ? contact : argument, recognizedPath: 'gifts/item' })
  render(screenShown)
  return { ...page, couple: page.service.couple }
}

/**
 * Texts replace the whole value of a field, but a boolean means one click, whatever its value.
 * `Cash: true` therefore switches cash off if it was on. Fields are filled in the order of the
 * object's keys.
 */
async function fill(fields: Record<string, string | boolean>) {
  for (const [label, value] of Object.entries(fields)) {
    // A label can occur more than once, as “Name” does for the ceremony and the reception, and the
    // first field is taken.
    const [field] = screen.getAllByLabelText(label)
    if (typeof value === 'boolean') await userEvent.click(field!)
    else await fireEvent.update(field!, value)
  }
}
const save = () => userEvent.click(screen.getByRole('button', { name: 'Save' }))

beforeEach(() => {
  // With navigation stubbed, a form that closes after saving stays rendered, and tests can count
  // the calls of replaceHash to see that it wanted to close.
  vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
  vi.spyOn(router, 'gotoHash').mockReturnValue(true)
})

/**
 * One row of the table below. `start` prepares what both phones know, `partner` then changes only
 * the server's records, and `typed` maps labels to what is filled in before Save.
 */
interface Pair {
  form: string
  shown: Component
  argument?: string
  start?: (couple: Couple) => unknown
  partner: (couple: Couple) => unknown
  typed: Record<string, string | boolean>
  /** The partner's change would be replaced, so Save has to be pressed again. */
  isReplaced?: boolean
  /** The couple's record afterwards, which has to contain both changes. */
  both: object | ((couple: Couple) => unknown)
}

const pairs: Pair[] = [
  {
    form: 'the greeting',
    shown: Greeting,
    // The server's records hold the date as 2031-05-04, while the classic record that `both` is
    // compared with shows it as 5/4/2031.
    partner: (couple) => changeWedding(couple, { date: '2031-05-04' }),
    typed: { Greeting: 'Welcome!' },
    both: { txt_greeting: 'Welcome!', wedding_date: '5/4/2031' },
  },
  {
    form: 'the contact person',
    shown: ContactPerson,
    partner: (couple) => changeSection(couple, 'CONTACT_US', { username: 'Aunt Rosa' }),
    typed: { 'E-mail': 'rosa@example.com' },
    both: { contact_name: 'Aunt Rosa', contact_email: 'rosa@example.com' },
  },
  {
    form: 'more information',
    shown: AdditionalInfo,
    partner: (couple) =>
      changeSection(couple, 'GUEST_RESOURCES', {
        link: [{ link_name: 'Map', url: 'map.example', description: '' }],
      }),
    typed: { 'What your guests should know': 'Bring a hat.' },
    both: { additional_info_name1: 'Map', txt_wedding_additional_info: 'Bring a hat.' },
  },
  {
    form: 'a link for guests',
    shown: AdditionalInfo,
    // With no links at first, “Shuttle” is typed into the first row, the same one the partner's
    // “Map” takes meanwhile. Neither may overwrite the other, so Shuttle has to move to the second
    // place.
    start: (couple) => changeSection(couple, 'GUEST_RESOURCES', { link: [] }),
    partner: (couple) =>
      changeSection(couple, 'GUEST_RESOURCES', {
        link: [{ link_name: 'Map', url: 'map.example', description: '' }],
      }),
    typed: { Name: 'Shuttle', 'Web address': 'shuttle.example' },
    both: { additional_info_name1: 'Map', additional_info_name2: 'Shuttle' },
  },
  {
    form: 'the wedding date',
    shown: DateLocation,
    // The form also holds the ceremony's old name and town. As only the date was typed, those old
    // values must not be written over the partner's.
    partner: (couple) => changeWedding(couple, { cname: 'Chapel on the Hill', ccity: 'Carmel' }),
    typed: { 'Wedding date': '2031-05-04' },
    both: { ceremony_name: 'Chapel on the Hill', ceremony_city: 'Carmel', wedding_date: '5/4/2031' },
  },
  {
    form: 'the wedding date, beside a suggested town of the reception',
    shown: DateLocation,
    // The form fills in a town that nobody has typed. Such a suggestion must give way to the town
    // the partner has really entered, without a question.
    start: (couple) => changeWedding(couple, placeFields('r', noPlace)),
    partner: (couple) => changeWedding(couple, { rname: 'The Barn', rcity: 'Carmel' }),
    typed: { 'Wedding date': '2031-05-04' },
    both: { reception_name: 'The Barn', reception_city: 'Carmel', wedding_date: '5/4/2031' },
  },
  {
    form: 'a reception in the place of the ceremony',
    shown: DateLocation,
    // The box is ticked while the form still shows the old ceremony, yet the reception has to get
    // the ceremony's place as it is on the server by now.
    partner: (couple) => changeWedding(couple, { cname: 'Chapel on the Hill', ccity: 'Carmel' }),
    typed: { 'In the same place as the ceremony': true },
    both: { reception_name: 'Chapel on the Hill', reception_city: 'Carmel' },
  },
  {
    form: 'the address of the same place',
    shown: DateLocation,
    // A zip code belongs to the address beside which it was typed. Joined to 5 Hill Road it would
    // describe a place that doesn't exist, so the ceremony is saved as a whole after a warning.
    // The reception's new name has nothing to do with it and stays.
    start: (couple) => changeWedding(couple, { cname: 'Town Hall', cline1: '1 Main Street' }),
    partner: (couple) =>
      changeWedding(couple, { cname: 'Chapel on the Hill', cline1: '5 Hill Road', rname: 'The Barn' }),
    typed: { 'Zip code': '93921' },
    isReplaced: true,
    both: {
      ceremony_name: 'Town Hall',
      ceremony_addr1: '1 Main Street',
      ceremony_zip: '93921',
      reception_name: 'The Barn',
    },
  },
  {
    form: 'the address of a place with a new name',
    shown: DateLocation,
    // Here only the name has changed and the address is still the same, so the zip code fits and
    // no second Save is needed.
    partner: (couple) => changeWedding(couple, { cname: 'Chapel on the Hill' }),
    typed: { 'Zip code': '93921' },
    both: { ceremony_name: 'Chapel on the Hill', ceremony_zip: '93921' },
  },
  {
    form: 'the name of a place that has moved',
    shown: DateLocation,
    // The reverse of the zip code's case: a new name typed for 1 Main Street must not end up on
    // the partner's 5 Hill Road.
    start: (couple) => changeWedding(couple, { cname: 'Town Hall', cline1: '1 Main Street' }),
    partner: (couple) => changeWedding(couple, { cname: 'Chapel on the Hill', cline1: '5 Hill Road' }),
    typed: { Name: 'The Old Town Hall' },
    isReplaced: true,
    both: { ceremony_name: 'The Old Town Hall', ceremony_addr1: '1 Main Street' },
  },
  {
    form: 'a date after the change of plans',
    shown: DateLocation,
    // The partner announces a change of plans and moves the date. Only the date collides with what
    // is typed, so it is replaced after the second Save, while the original date and the note have
    // to survive.
    partner(couple) {
      const original_date = '2030-01-02'
      changeSection(couple, 'WEDDING_DATE', { has_change_of_plans: true, original_date, note_to_guests: 'Later' }) // prettier-ignore
      changeWedding(couple, { date: '2031-02-03' })
    },
    typed: { 'Wedding date': '2031-05-04' },
    isReplaced: true,
    both: {
      wedding_date: '5/4/2031',
      change_of_plans: { old_date: '2030-01-02', message: 'Later', deleted: false },
    },
  },
  {
    form: 'a hotel',
    shown: HotelEdit,
    argument: '1',
    // The argument is the hotel's position when the screen was opened. The partner puts Pier House
    // before it and renames it, so the code has to follow the hotel to the second position instead
    // of landing on the first.
    partner(couple) {
      const [first] = hotelsOf(couple)
      const other = { ...first!, id: 90, hotel_name: 'Pier House' }
      changeHotels(couple, [other, { ...first!, hotel_name: 'The Old Lighthouse' }])
    },
    typed: { 'Group discount code': 'SEA' },
    both: { hotelLinks: [{ name: 'Pier House' }, { name: 'The Old Lighthouse', code: 'SEA' }] },
  },
  {
    form: 'a new hotel',
    shown: HotelAdd,
    // The partner's list holds Pier House alone. The new hotel has to be added to that list, since
    // adding it to the one the screen knows would bring the old hotel back.
    partner: (couple) =>
      changeHotels(couple, [{ ...hotelsOf(couple)[0]!, id: 90, hotel_name: 'Pier House' }]),
    typed: { Hotel: 'The Inn', 'Web address': 'inn.example' },
    both: { hotelLinks: [{ name: 'Pier House' }, { name: 'The Inn' }] },
  },
  {
    form: 'a registry at another store',
    shown: RegistryPartnerEdit,
    argument: '2',
    // After the first registry is removed, the one being edited moves from position 2 to 1, and
    // its link has changed as well. The typed name must not go to the bookshop, which is now
    // second.
    partner({ websiteExtras }) {
      websiteExtras.registrylinks.shift()
      websiteExtras.registrylinks[0]!.link = 'https://new.example/'
    },
    typed: { Name: 'Our kitchen' },
    both: {
      registryLinks: [
        { name: 'Our kitchen', link: 'https://new.example/' },
        { name: 'The bookshop on Alder Street' },
      ],
    },
  },
  {
    form: 'an item',
    shown: RegistryItemsEditItem,
    argument: String(CASSEROLE),
    // Besides the new price and description, a guest's gift uses up the item. The form still holds
    // the earlier number, and sending that back would offer a gift that has been given already.
    partner(couple) {
      const item = itemOf(couple, CASSEROLE)
      Object.assign(item, { price: 230, description: 'In blue, please.' })
      give(couple, { name: 'Aunt Rosa', payment: CARD, items: [{ item, price: 230 }] })
    },
    typed: { 'What would you like?': 'Cast-iron casserole' },
    both: itemIs(CASSEROLE, {
      name: 'Cast-iron casserole',
      description: 'In blue, please.',
      price: 230,
      numRemaining: 0,
    }),
  },
  {
    form: 'a gift card',
    shown: RegistryItemsEditItem,
    argument: String(GIFT_CARD),
    partner: (couple) => (itemOf(couple, GIFT_CARD).item_section_id = 3),
    typed: { 'Description (optional)': 'For the bowls.' },
    both: itemIs(GIFT_CARD, { description: 'For the bowls.', item_section_id: 3 }),
  },
  {
    form: 'a gift that came by mail',
    shown: GiftsItem,
    argument: '8101',
    // The flag is a boolean on the server but appears as 1 in the classic record, hence the
    // different value in `both`.
    partner: (couple) => (recordedGift(couple).parcel.thanked = true),
    typed: { 'What was it?': 'An envelope' },
    both: { gifts: { list: expect.arrayContaining([containing({ id: '8101', thanked: 1, items: [containing({ name: 'An envelope' })] })]) } }, // prettier-ignore
  },
  {
    form: 'a contact',
    shown: ContactsEdit,
    argument: 'first',
    // A contact is an array: index 1 is the last name, 3 the id and 4 the mailing address. The
    // groups are kept apart from it and are set by id.
    partner({ guests: { contactBook } }) {
      contactBook.contacts[0]![1] = 'Marsh'
      setGroups(contactBook, contactBook.contacts[0]![3], [WEDDING_PARTY])
    },
    typed: { 'Mailing address': '12 Rose Lane' },
    // A function, because the groups are read from the contact book itself and not from the
    // classic record.
    both({ guests: { contactBook } }: Couple) {
      const [, lastName, , id, address] = contactBook.contacts[0]!
      return expect([lastName, address, groupsOf(contactBook, id)]).toEqual(['Marsh', '12 Rose Lane', [WEDDING_PARTY]]) // prettier-ignore
    },
  },
  {
    form: 'a payment option of the couple’s own',
    shown: PaymentsCustom,
    start({ settings }) {
      Object.assign(settings.payment_type, { useother: true, othertitle: 'Bank' })
      settings.offline.customDetails = 'Call us.'
    },
    // Title and link change on the server while only the instructions are typed, so the three
    // parts of one option have to be merged field by field.
    partner({ settings }) {
      settings.payment_type.othertitle = 'By transfer'
      settings.offline.customLink = 'https://bank.example/'
    },
    typed: { 'Instructions for your guests': 'Ask us.' },
    both: {
      payments: {
        custom: { details: { title: 'By transfer', link: 'https://bank.example/', details: 'Ask us.' } },
      },
    },
  },
  {
    form: 'cash and checks',
    shown: PaymentsOffline,
    // The sample couple accepts cash, so the click on “Cash” switches it off. Checks, which the
    // partner switches on, must not be switched off again by the form's old value.
    partner: ({ settings }) => (settings.payment_type.usecheck = true),
    typed: { Cash: true },
    both: { payments: { cash: { used: false }, check: { used: true } } },
  },
  {
    form: 'the address for checks',
    shown: PaymentsOffline,
    // Starts with checks and their address switched on, so that the form shows the address fields
    // from the beginning.
    start({ settings }) {
      settings.payment_type.usecheck = settings.offline.showsAddress = true
      Object.assign(settings.offline.address, { line1: '1 Main Street', city: 'Lagos', country: 'PT' })
    },
    // As with the ceremony, a zip code belongs to one address: 8600 is saved with 1 Main Street in
    // Lagos, not with the partner's address in Porto, and only after a warning.
    partner({ settings }) {
      settings.payment_type.usecash = true
      Object.assign(settings.offline.address, { line1: '9 New Street', city: 'Porto' })
    },
    typed: { 'Zip code': '8600' },
    isReplaced: true,
    both: {
      payments: {
        cash: { used: true },
        check: { address: { line1: '1 Main Street', city: 'Lagos', zip: '8600' } },
      },
    },
  },
]

it.each(pairs)(
  'keeps what the partner saves while $form is edited',
  async ({ shown, argument, start, partner, typed, isReplaced, both }) => {
    const { couple } = openOnTwoPhones(shown, argument, start)
    partner(couple)
    await fill(typed)
    await save()
    // Waiting for the message proves that the first Save stopped. Rows without the flag have to
    // succeed at once: a needless warning would leave the next wait without its text, and the test
    // would fail.
    if (isReplaced) {
      await screen.findByText(/Save again to replace it/)
      await save()
    }
    await screen.findByText(/^(Changes saved|Saved)$/)
    // toMatchObject ignores fields that a row doesn't name, but lists have to match in length, so
    // a lost or doubled hotel is noticed.
    if (typeof both === 'function') both(couple)
    else expect(classicUserData(couple)).toMatchObject(both)
  },
)

/** Another value of the same kind for each round. */
const anew = (value: string | boolean, round: number) => {
  // In round 3, “2031-05-04” becomes “2031-05-03”, “inn.example” becomes “3inn.example” and “Our
  // kitchen” becomes “Our kitchen3”. The number goes in front of addresses to leave their endings
  // intact. Dates need rounds of one digit, as 10 would give “2031-05-010”.
  if (typeof value === 'boolean') return value
  if (/^\d{4}-/.test(value)) return value.replace(/\d$/, String(round))
  return /^[\w.]+@|\.example$/.test(value) ? `${round}${value}` : `${value}${round}`
}

it.each(pairs.filter(({ form }) => form !== 'a reception in the place of the ceremony'))(
  'never takes for the partner’s what was saved here: $form',
  async ({ form, shown, argument, start, typed }) => {
    // The row's `partner` is left out on purpose: only this phone saves, so any warning about the
    // partner would be a false one.
    const { connection } = openOnTwoPhones(shown, argument, start)
    const open = () => {
      // Without this the earlier screen would stay in the document, and the queries by label could
      // find its fields instead of the new ones.
      cleanup()
      // Inside another component, as on the page: the test library would render a copy.
      render(() => h(shown))
    }
    await saveAgainAndAgain(connection, open, async (round) => {
      const values = Object.fromEntries(
        Object.entries(typed).map(([label, value]) => [label, anew(value, round)]),
      )
      await fill(values)
      // Some forms close after a save.
      if (screen.getByRole<HTMLButtonElement>('button', { name: 'Save' }).disabled) {
        // Opening the form again discards what was just typed, so the same values are filled in a
        // second time.
        open()
        await fill(values)
      }
      await save()
      // The hotel of the fifth round is on the list, although its response got lost.
      if (form !== 'a new hotel' || round !== 6) return
      await screen.findByText(/may have been saved after all/)
      await save()
    })
  },
)

/**
 * One sentence has 65 characters with its final space, so the whole has 1170. Callers trim it or
 * add a character where the text must not end in a space.
 */
const LONG = 'We met on a ferry, and have not been ashore for long since then. '.repeat(18)

/**
 * One row of the test that a save writes nothing beyond what was typed. No partner takes part
 * here, so a change outside `changed` can only come from the form itself.
 */
interface Edit {
  edited: string
  shown: Component
  argument?: string
  /** Records that the sample couples do not have. */
  start: (couple: Couple) => unknown
  /** A text is added to the field's own, as with a keyboard. */
  typed: Record<string, string | boolean>
  /** All that may differ in the couple's record afterwards. */
  changed: RegExp
}

const edits: Edit[] = [
  {
    edited: 'a long greeting',
    shown: Greeting,
    // The backspace removes the question mark and “!” takes its place, so the text keeps its 1171
    // characters and a limit on the length can't be what stops the typing.
    start: (couple) => changeWedding(couple, { aboutcouple: `${LONG}?` }),
    typed: { Greeting: '{Backspace}!' },
    changed: /^detail\.(draft_)?aboutcouple$/,
  },
  {
    edited: 'the name of a contact person with a national number, which the website hides',
    shown: ContactPerson,
    // Neither the number without a country code nor the choice to hide it may be altered when the
    // form is saved for the sake of the name.
    start: (couple) => changeSection(couple, 'CONTACT_US', { phone: '0114 496 0123', use_phone: false }),
    typed: { Name: '!' },
    changed: /\.username$/,
  },
  {
    edited: 'the text beside links',
    shown: AdditionalInfo,
    start: (couple) =>
      changeSection(couple, 'GUEST_RESOURCES', {
        link: ['', 'www.inn.example', 'map.example', 'https://bus.example'].map((url, index) => ({
          link_name: `Link ${index}`,
          url,
          description: `About ${index}`,
        })),
      }),
    typed: { 'What your guests should know': '!' },
    changed: /\.body$/,
  },
  {
    edited: 'the date, with a reception in a town of its own',
    shown: DateLocation,
    // Edinburgh has a country but no region. The form must not fill that gap, nor take over
    // England from the ceremony.
    start: (couple) =>
      changeWedding(couple, {
        ...placeFields('c', { city: 'Bath', regionid: 'ENG', regionname: 'England', countryid: 'GB' }),
        ...placeFields('r', { city: 'Edinburgh', regionid: null, regionname: null, countryid: 'GB' }),
      }),
    typed: { 'Wedding date': '2031-05-04' },
    changed: /^detail\.(draft_)?date$/,
  },
  {
    edited: 'the date, with regions that are not in the list',
    shown: DateLocation,
    // Somerset has a name but no id, and Kosovo is stored by name alone. A form that knows only
    // listed ids could easily empty such values on saving.
    start: (couple) =>
      changeWedding(couple, {
        ...placeFields('c', { city: 'Bath', regionid: null, regionname: 'Somerset', countryid: 'GB' }),
        ...placeFields('r', { city: 'Prizren', regionid: null, regionname: null, countryid: null, countryname: 'Kosovo' }), // prettier-ignore
      }),
    typed: { 'Wedding date': '2031-05-04' },
    changed: /^detail\.(draft_)?date$/,
  },
  {
    edited: 'the date, beside a suggested town of the reception',
    shown: DateLocation,
    // Here the suggested town may be stored along with the date, so the pattern also lets the
    // reception's city, region and country change, but not its name, street or zip code.
    start: (couple) => changeWedding(couple, placeFields('r', noPlace)),
    typed: { 'Wedding date': '2031-05-04' },
    changed: /^detail\.(draft_)?(date|r(city|region|country)\w*)$/,
  },
  {
    edited: 'a long note about a change of plans',
    shown: DateLocation,
    start: (couple) =>
      changeSection(couple, 'WEDDING_DATE', { has_change_of_plans: true, original_date: '2030-01-02', note_to_guests: LONG.trim() }), // prettier-ignore
    typed: { 'Note to your guests': '{Backspace}!' },
    changed: /\.note_to_guests$/,
  },
  {
    edited: 'the code of one of two equal hotels',
    shown: HotelEdit,
    argument: '2',
    // Without ids and with equal contents, only the position tells the two hotels apart. The
    // argument “2” counts from one, the path “1.discount_code” from zero. The pattern also lets
    // either hotel receive an id.
    start(couple) {
      const hotel = { ...hotelsOf(couple)[0]!, id: undefined }
      changeHotels(couple, [1, 2].map(() => ({ ...hotel, url: 'www.inn.example', hotel_name: LONG.slice(0, 300) }))) // prettier-ignore
    },
    typed: { 'Group discount code': '!' },
    changed: /\.schema\.(\d\.id|1\.discount_code)$/,
  },
  {
    edited: 'the name of a registry at another store',
    shown: RegistryPartnerEdit,
    argument: '2',
    start: ({ websiteExtras }) => (websiteExtras.registrylinks[1]!.link = 'www.crate.example'),
    typed: { Name: '!' },
    changed: /^websiteExtras\.registrylinks\.1\.name$/,
  },
  {
    edited: 'the long description of an item with a picture of its own',
    shown: RegistryItemsEditItem,
    argument: String(CASSEROLE),
    start: (couple) =>
      Object.assign(itemOf(couple, CASSEROLE), {
        description: LONG.slice(0, 335).trim(),
        link: 'www.pots.example',
        imageid: null,
        thumburl: '/pot.jpg',
        price: 230.5,
      }),
    typed: { 'Description (optional)': '{Backspace}!' },
    changed: /^registry\.items\.\d+\.description$/,
  },
  {
    edited: 'the description of a gift card',
    shown: RegistryItemsEditItem,
    argument: String(GIFT_CARD),
    start: (couple) => (itemOf(couple, GIFT_CARD).description = LONG.trim()),
    typed: { 'Description (optional)': '!' },
    // A guest has given it, too.
    changed: /^(registry\.items\.\d+|gifts\.purchased\.\d+\.item)\.description$/,
  },
]

it.each(edits)('changes nothing else with $edited', async ({ shown, argument, start, typed, changed }) => {
  const { couple } = openOnTwoPhones(shown, argument, start)
  // Recording begins after the screen is open, so what `start` has changed doesn't count as a
  // change by the form.
  const changes = recordChanges(couple)
  for (const [label, text] of Object.entries(typed)) {
    // A text that begins with a digit is a date here and is set in one go. Other texts are typed
    // at the end of what the field already holds.
    if (typeof text === 'boolean' || /^\d/.test(text)) await fill({ [label]: text })
    else {
      const [field] = screen.getAllByLabelText<HTMLInputElement>(label)
      await userEvent.type(field!, text)
      // Makes sure that the last key arrived. If the field refused it, the save would be tested
      // without the intended edit.
      expect(field!.value.at(-1)).toBe('!')
    }
  }
  await save()
  await screen.findByText(/^(Changes saved|Saved)$/)
  // Without this line a save that wrote nothing would pass, because the filtered list below would
  // be empty too.
  expect(changes()).not.toEqual([])
  expect(changes().filter((path) => !changed.test(path))).toEqual([])
})

/**
 * Each row removes the entry from the server while its form is open. The label at the end names a
 * text field of that form, to show that the typed text is still there afterwards.
 */
const gone: [what: string, shown: Component, argument: string, remove: (couple: Couple) => unknown, label: string][] = [
  ['an item', RegistryItemsEditItem, String(CASSEROLE), ({ registry }) => registry.items.splice(0), 'What would you like?'],
  ['a gift card', RegistryItemsEditItem, String(GIFT_CARD), ({ registry }) => registry.items.splice(0), 'Description (optional)'],
  ['a hotel', HotelEdit, '1', (couple) => changeHotels(couple, []), 'Hotel'],
  ['a registry at another store', RegistryPartnerEdit, '1', ({ websiteExtras }) => websiteExtras.registrylinks.shift(), 'Name'],
  ['a gift that came by mail', GiftsItem, '8101', ({ gifts }) => (gifts.purchased = []), 'What was it?'],
  ['a contact', ContactsEdit, 'first', ({ guests }) => guests.contactBook.contacts.shift(), 'Last name'],
] // prettier-ignore

it.each(gone)(
  'says that the partner has deleted %s, keeps what was typed, and does not bring it back',
  async (_, shown, argument, remove, label) => {
    const { couple } = openOnTwoPhones(shown, argument)
    remove(couple)
    // Taken after the removal, so the comparisons below fail if a save brings the entry back or
    // changes anything else in the record.
    const before = JSON.stringify(classicUserData(couple))
    await fill({ [label]: 'Something new' })
    await save()
    await screen.findByText(/deleted meanwhile/)
    // Unlike a warning about replacing, this message can't be confirmed with a second Save: there
    // is nothing left to save to.
    await save()
    await screen.findByText(/deleted meanwhile/)
    expect(screen.getByLabelText<HTMLInputElement>(label).value).toBe('Something new')
    expect(JSON.stringify(classicUserData(couple))).toBe(before)

    // Deleting an entry that the partner has deleted already is no error.
    vi.stubGlobal('confirm', () => true)
    // The entry is already gone, so success shows only in the form closing, which calls
    // replaceHash once, and in an unchanged record.
    await userEvent.click(screen.getByRole('button', { name: 'Delete' }))
    await waitFor(() => expect(router.replaceHash).toHaveBeenCalledOnce())
    expect(JSON.stringify(classicUserData(couple))).toBe(before)
  },
)

it('adds a registry at another store only while there is room for it', async () => {
  // The sample couple has three registries, which is the limit. Removing one before the screen
  // opens leaves room for the form, and the partner's entry then takes that room.
  const { couple } = openOnTwoPhones(RegistryPartnerAdd, '', ({ websiteExtras }) =>
    websiteExtras.registrylinks.pop(),
  )
  const { registrylinks } = couple.websiteExtras
  registrylinks.push({ ...registrylinks[0]!, id: 90, name: 'By the partner' })
  await fill({ Name: 'Our kitchen', 'Web address': 'kitchen.example' })
  await save()
  await screen.findByText(/three registries already/)
  // Back to two registries. The same form, without being filled in again, must now be able to
  // save.
  registrylinks.shift()
  await save()
  await waitFor(() => expect(router.replaceHash).toHaveBeenCalledOnce())
  const names = couple.websiteExtras.registrylinks.map(({ name }) => name)
  expect(names).toEqual([expect.anything(), 'By the partner', 'Our kitchen'])
})

/**
 * One row for an entry that both add at nearly the same time. `stored` reads App.userData, so it
 * also shows whether the app has picked up the entries.
 */
interface Twin {
  entry: string
  shown: Component
  start?: (couple: Couple) => unknown
  partner: (couple: Couple) => unknown
  typed: Record<string, string>
  stored: () => { name: string }[]
}

const twins: Twin[] = [
  {
    entry: 'gift',
    shown: RegistryItemsAddItem,
    // The typed “treehouse ” differs in case and has a space at the end, and has to be recognised
    // as the same gift nevertheless.
    partner: ({ registry }) => addItem(registry, { name: 'Treehouse' }),
    typed: { 'What would you like?': 'treehouse ', 'How many?': '1', 'Price of one': '90' },
    stored: () => App.userData.regitems.list,
  },
  {
    entry: 'hotel',
    shown: HotelAdd,
    // The names differ by “The” and by case, while the web address is the same. The present hotels
    // are spread first, so the partner only adds one.
    partner: (couple) =>
      changeHotels(couple, [
        ...hotelsOf(couple),
        { ...hotelsOf(couple)[0]!, id: 90, hotel_name: 'Treehouse', url: 'http://tree.example' },
      ]),
    typed: { Hotel: 'The treehouse', 'Web address': 'http://tree.example' },
    stored: () => App.userData.hotelLinks,
  },
  {
    entry: 'registry at another store',
    shown: RegistryPartnerAdd,
    // Leaves a single registry, so that there is room for the partner's entry and for the couple's
    // own.
    start: ({ websiteExtras }) => websiteExtras.registrylinks.splice(1),
    partner: ({ websiteExtras: { registrylinks } }) =>
      registrylinks.push({ ...registrylinks[0]!, id: 90, name: 'Treehouse' }),
    typed: { Name: 'Treehouse', 'Web address': 'tree.example' },
    stored: () => App.userData.registryLinks,
  },
  {
    entry: 'gift that came by mail',
    shown: GiftsEditItem,
    // Neither text is identical: “aunt Rosa” differs in case, and “A tree house” has an article
    // and a space that “Treehouse” lacks.
    partner: (couple) =>
      recordGift(couple, { giver: 'Aunt Rosa', email: '', title: 'Treehouse', amount: 0, thanked: false }),
    typed: { 'Who gave it?': 'aunt Rosa', 'What was it?': 'A tree house' },
    stored: () => App.userData.gifts.list.map(({ items }) => items[0]!),
  },
]

it.each(twins)(
  'adds a $entry that the partner has just added as well only after a warning',
  async ({ shown, start, partner, typed, stored }) => {
    const { couple } = openOnTwoPhones(shown, '', start)
    partner(couple)
    // Another reload in the meantime must not make it known.
    await reloadUserData()
    // A function, so that the list is read anew each time. The optional space in the pattern lets
    // it find “A tree house” as well.
    const treehouses = () => stored().filter(({ name }) => /tree ?house/i.test(name))
    await fill(typed)
    await save()
    await screen.findByText(/“Treehouse” has been added meanwhile/)
    // Still one entry: the first Save has only warned and stored nothing. After the second Save
    // there are two, as the couple may want both.
    expect(treehouses()).toHaveLength(1)
    await save()
    await waitFor(() => expect(treehouses()).toHaveLength(2))
  },
)

it('warns of what the partner has changed while a picture was chosen on another screen', async () => {
  const { couple } = openOnTwoPhones(RegistryItemsEditItem, String(HIKE))
  await fill({ 'What would you like?': 'Our hike' })
  // Closes the form without saving. The typed name isn't filled in again further down, so it has
  // to outlast the form, and so does the knowledge of what the record was when the typing began.
  cleanup()
  Object.assign(itemOf(couple, HIKE), { name: 'Their hike', description: 'With a guide' })
  await reloadUserData()
  render(RegistryItemsEditItem)
  await save()
  await screen.findByText(/Save again to replace it/)
  await save()
  await screen.findByText('Changes saved')
  // Only the name was typed here, so the confirmed save replaces just that and keeps the partner's
  // description.
  expect(itemOf(couple, HIKE)).toMatchObject({ name: 'Our hike', description: 'With a guide' })
})

it('asks again for the number of remaining items when a guest has given one meanwhile', async () => {
  const { couple } = openOnTwoPhones(RegistryItemsEditItem, String(HIKE))
  const item = itemOf(couple, HIKE)
  // Kept as a number, because the gift below changes this same item in place.
  const before = item.numRemaining
  await fill({ 'How many?': '9', 'Still available': '8' })
  give(couple, { name: 'Aunt Rosa', payment: CARD, items: [{ item, price: 60 }] })
  await save()
  await screen.findByText(new RegExp(`it is ${before - 1} now`))
  // The first Save must not have touched the count. Storing the typed 8 at once would have hidden
  // the guest's gift from the couple.
  expect(item.numRemaining).toBe(before - 1)
  await save()
  await screen.findByText('Changes saved')
  expect(item.numRemaining).toBe(8)
})

it('does not switch a payment option on again that the partner has switched off', async () => {
  const { couple } = openOnTwoPhones(PaymentsCustom, '', ({ settings }) => {
    Object.assign(settings.payment_type, { useother: true, othertitle: 'Bank' })
    settings.offline.customDetails = 'Call us.'
  })
  // The option was on when the form opened. Saving only new instructions would send that old state
  // along and switch it on again.
  couple.settings.payment_type.useother = false
  await fill({ 'Instructions for your guests': 'Ask us.' })
  await save()
  await screen.findByText(/switched off meanwhile/)
  expect(couple.settings.payment_type.useother).toBe(false)
  // One click ends with the option on, so the stopped Save must have left the box unticked, in
  // line with the partner's choice.
  await fill({ 'Offer my own payment option': true })
  await save()
  await screen.findByText('Changes saved')
  expect(couple.settings).toMatchObject({
    payment_type: { useother: true },
    offline: { customDetails: 'Ask us.' },
  })
})

it('does not replace a payment option without a word that the partner has just set up', async () => {
  // There is no option of the couple's own yet when this form opens, so the partner's arrives as
  // something entirely new to it.
  const { couple } = openOnTwoPhones(PaymentsCustom)
  const { payment_type, offline } = couple.settings
  Object.assign(payment_type, { useother: true, othertitle: 'By transfer' })
  Object.assign(offline, { customDetails: 'Call us.', customLink: 'https://bank.example/' })
  await fill({ 'Name of the payment option': 'Ferry Fund', 'Instructions for your guests': 'Ask Ben.' })
  await save()
  await screen.findByText(/“By transfer” has been set up meanwhile/)
  expect(payment_type.othertitle).toBe('By transfer')
  // The web address wasn't typed here, so the form takes over the partner's. The title, which both
  // have entered, stays as typed and replaces the other only after the second Save.
  expect(screen.getByLabelText<HTMLInputElement>(/^Web address/).value).toBe('https://bank.example/')
  await save()
  await screen.findByText('Changes saved')
  expect(payment_type.othertitle).toBe('Ferry Fund')
})

it('does not take a payment option for the partner’s that was saved here, although the response got lost', async () => {
  const { connection, service } = openClassicPage('settled', {
    answer({ url }) {
      // Loading is cut off only once the change has reached the server. The app can then neither
      // read the reply nor look at the record to find out whether it was saved.
      if (url.includes('payments_custom')) connection.losesLoads = true
      return undefined
    },
  })
  connection.losesChanges = true
  render(PaymentsCustom)
  await fill({ 'Name of the payment option': 'Ferry', 'Instructions for your guests': 'Ask Ben.' })
  await save()
  await screen.findByText(/could not confirm/)
  // With the connection back, the server already holds “Ferry” from this phone. A single Save has
  // to be enough now, since a warning about a partner's option would be wrong.
  Object.assign(connection, { losesChanges: false, losesLoads: false })
  await fill({ 'Name of the payment option': 'Ferry Fund' })
  await save()
  await waitFor(() => expect(service.couple.settings.payment_type.othertitle).toBe('Ferry Fund'))
})

it('does not drop an address for checks without a word when the partner has switched checks off', async () => {
  const { couple } = openOnTwoPhones(PaymentsOffline, '', ({ settings }) => {
    settings.payment_type.usecheck = settings.offline.showsAddress = true
    Object.assign(settings.offline.address, { line1: '1 Main Street', city: 'Lagos', country: 'PT' })
  })
  couple.settings.payment_type.usecheck = false
  // The typed town has nowhere to go while checks are off. The form has to say so and leave them
  // off, rather than report a save that lost the address.
  await fill({ City: 'Faro' })
  await save()
  await screen.findByText(/switched off meanwhile/)
  expect(couple.settings.payment_type.usecheck).toBe(false)
})

it('moves one gift in the order that the partner has made', async () => {
  const { couple } = openOnTwoPhones(RegistryItems)
  const { registry } = couple
  // Rows are gifts and section headings in one list, so a row without an item gives its section's
  // title.
  const names = () =>
    rowsOf(classicUserData(couple).regitems).map(({ item, section }) => item?.name ?? section?.title)
  // The screen still shows the old list, while the server has its sections reversed, one gift
  // fewer and one more. Sending the screen's whole order would undo this.
  registry.item_sections.reverse()
  registry.items = registry.items.filter(({ name }) => name !== 'Harbour Air')
  addItem(registry, { name: 'Treehouse' })
  const before = names()
  const handle = await screen.findByRole('button', { name: 'Move: Flights to Lisbon' })
  await fireEvent.keyDown(handle, { key: 'ArrowDown' })
  const after = ['Cedar & Clay', 'Flights to Lisbon', ...before.slice(2)]
  await waitFor(() => expect(names()).toEqual(after))
  // Checks the starting point: the expected order above assumes that these two rows came first, in
  // this order, and have changed places.
  expect(before.slice(0, 2)).toEqual(['Flights to Lisbon', 'Cedar & Clay'])
  await screen.findByRole('button', { name: 'Move: Treehouse' })
})

it('moves one photo in the order that the partner has made', async () => {
  const { couple } = openOnTwoPhones(Photos)
  const [first, second, third] = couple.images as [Photo, Photo, Photo]
  const added = { ...second, id: 640 }
  // The screen shows first, second, third. Moving the first to the right there puts it after the
  // second, so in the partner's order it has to land behind the second too, giving third, second,
  // first, added. One step to the right in the partner's list would leave it before the second.
  couple.images = [first, third, second, added]
  await fireEvent.keyDown(screen.getByRole('button', { name: 'Move photo 1' }), { key: 'ArrowRight' })
  await waitFor(() => expect(couple.images).toEqual([third, second, first, added]))
})
