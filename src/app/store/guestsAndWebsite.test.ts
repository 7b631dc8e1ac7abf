import { describe, expect, it } from 'vitest'
import { signIn } from '@tests/signIn'
import type { ContactRow } from '@/shell/records/contacts'
import { useAssistantStore } from './assistant'
import { useBridgeThreadStore } from './bridge_thread'
import { useCartStore } from './cart'
import { useColorCategoriesStore } from './color_categories'
import { useColorsStore } from './colors'
import { useContactsStore } from './contacts'
import { useCountriesStore } from './countries'
import { useFontCategoriesStore } from './font_categories'
import { useFontsStore } from './fonts'
import { useGuestBookStore } from './guest_book'
import { usePremadeCoversStore } from './premade_covers'
import { useRegistryLinksStore } from './registrylinks'
import { useRsvpContactsStore } from './rsvp_contacts'
import { useRsvpMessagesStore } from './rsvp_messages'
import { useRsvpQuestionsStore } from './rsvp_questions'
import { useRsvpResponsesStore } from './rsvp_responses'
import { useRsvpSettingsStore } from './rsvp_settings'
import { useSiteThemeStore } from './site_theme'
import { useStyleCategoriesStore } from './style_categories'
import { useStyleColorRecommendationsStore } from './style_color_recommendations'
import { useStylesStore } from './styles'
import { useThemeCategoriesStore } from './theme_categories'
import { useThemesStore } from './themes'

const answering = (data: unknown) => signIn(() => Response.json({ data }))

it('loads every record of the settled couple', async () => {
  signIn()
  const cart = useCartStore()
  const filled = {
    assistant: [useAssistantStore(), 'assistant'],
    bridge_thread: [useBridgeThreadStore(), 'bridge_threads'],
    color_categories: [useColorCategoriesStore(), 'color_categories'],
    colors: [useColorsStore(), 'colors'],
    contacts: [useContactsStore(), 'userContacts'],
    countries: [useCountriesStore(), 'getCountries'],
    font_categories: [useFontCategoriesStore(), 'font_categories'],
    fonts: [useFontsStore(), 'fonts'],
    guest_book: [useGuestBookStore(), 'guest_book'],
    premade_covers: [usePremadeCoversStore(), 'premade_covers'],
    registrylinks: [useRegistryLinksStore(), 'registrylinks'],
    rsvp_contacts: [useRsvpContactsStore(), 'rsvpGuestGroups'],
    rsvp_messages: [useRsvpMessagesStore(), 'rsvp_messages'],
    rsvp_questions: [useRsvpQuestionsStore(), 'rsvpQuestions'],
    rsvp_responses: [useRsvpResponsesStore(), 'getRsvpResponses'],
    rsvp_settings: [useRsvpSettingsStore(), 'deadlineDate'],
    site_theme: [useSiteThemeStore(), 'siteTheme'],
    style_categories: [useStyleCategoriesStore(), 'style_categories'],
    style_color_recommendations: [useStyleColorRecommendationsStore(), 'style_color_recommendations'],
    styles: [useStylesStore(), 'styles'],
    theme_categories: [useThemeCategoriesStore(), 'theme_categories'],
    themes: [useThemesStore(), 'themes'],
  } as const
  await Promise.all([cart.load(), ...Object.values(filled).map(([module]) => module.load())])
  for (const [id, [module, getter]] of Object.entries(filled)) {
    expect(module.$id).toBe(id)
    expect(module._ts, id).toBeGreaterThan(0)
    expect(Object.keys((module as unknown as Record<string, object>)[getter] ?? {}), id).not.toEqual([])
  }
  expect(cart._ts).toBeGreaterThan(0)
})

describe('the guest list', () => {
  it('takes every change from the service, and keeps it when an older load arrives later', async () => {
    let release = () => {}
    let slow = false
    const { service } = signIn((request) => {
      if (request.method !== 'GET' || !slow) return undefined
      slow = false
      const old = service.fetch(request)
      return new Promise((resolve) => (release = () => resolve(old)))
    })
    const list = useRsvpContactsStore()
    await list.load()
    const before = list.numberOfGuestsUnfiltered

    slow = true
    const load = list.load()
    await list.addNewGuest({
      fname: 'Wren',
      more_guests: [{ title: null, fname: 'Ida', lname: '', name_unknown: null }],
    })
    release()
    await load
    expect(list.numberOfGuestsUnfiltered).toBe(before + 2)
    expect(list.guestSaveSucces).toBe(true)

    const [party] = list.rsvpGuestGroups
    const [wren, ida] = party?.guests ?? []
    if (!party || !wren || !ida) throw new Error('The new party is missing')
    expect(list.getGuestName(wren)).toBe('Wren')
    await list.changeMainGuest({ group_id: party.id, guest_id: ida.id })
    expect(list.findGroupById(party.id)?.guests[0]).toMatchObject({ fname: 'Ida' })
    await list.ungroupParty({ group_id: party.id })
    await list.groupGuestsToNewParty({ candidate_id: wren.id, guests_to_add: [ida.id] })
    expect(list.findGuestById(String(wren.id))?.guest_group_id).toBe(list.rsvpGuestGroups[0]?.id)
    await list.deleteSelectedContacts([wren.id, ida.id])
    expect(list.numberOfGuestsUnfiltered).toBe(before)
  })

  it('reads a spreadsheet, and refuses guests for a party that has answered', async () => {
    signIn()
    const list = useRsvpContactsStore()
    await list.load()
    const form = new FormData()
    const sheet = 'Title,First Name,Last Name,City\nMs.,Ada,"Stone, Jr.",Bath\n,Bo,,\n'
    form.append('csv', new File([sheet], 'guests.csv', { type: 'text/csv' }))
    await list.uploadGuestBulk(form)
    expect(list.getFlatListofGuests().find(({ fname }) => fname === 'Ada')).toMatchObject({
      lname: 'Stone, Jr.',
      city: 'Bath',
    })
    const answered = list.getFlatListofGuests().find(({ id }) => id === 1001)
    const change = list.groupGuestsToExistingParty({
      group_id: answered?.guest_group_id ?? 0,
      guests_to_add: [1010],
    })
    await expect(change).rejects.toMatchObject({ status: 406 })
  })

  it('finds guests, parties and pages', () => {
    signIn()
    const list = useRsvpContactsStore()
    expect(list.currentPage(0)).toEqual({ pageStart: 0, pageEnd: 0, contacts: [] })
    const guests = [
      { id: 12, guest_group_id: 3, email: 'mia@example.com' },
      { id: 13, email: null },
    ]
    list.rsvpGuestGroups = [{ id: 3, guests }] as typeof list.rsvpGuestGroups
    list.setupPagination({ paginationCount: 1 })
    expect(list.numberOfPages).toBe(2)
    expect(list.currentPage(5)).toBe(list.currentPage(0))
    expect(list.findGuestById('12')?.id).toBe(12)
    expect(list.findGuestById(99)).toBeNull()
    expect(list.findGuestByEmail('MIA@example.com')).toBe(true)
    expect(list.findGuestByEmail('')).toBe(false)
    list.setupPagination({ textFilter: 'nobody' })
    expect([list.numberOfPages, list.numberOfGuests, list.numberOfGuestsUnfiltered, list.hasGuests]).toEqual([
      0,
      0,
      2,
      true,
    ])
  })
})

it('knows who has answered, who comes, and which parties have answered', async () => {
  const group = { gr_3: 1, gr_4: 0 }
  answering({
    rsvp_responses: { 5: { 1: 'YES, both', 2: 'Sorry, no', 3: '', 4: null, 0: 'Yes' }, group },
    attendance_question_id: 5,
    response_count: 2,
  })
  const responses = useRsvpResponsesStore()
  await responses.load()
  const ids = [1, 2, 3, 4, 9, 0]
  expect(ids.filter(responses.hasRespondedToRsvp)).toEqual([1, 2])
  expect(ids.filter(responses.isAttending)).toEqual([1])
  expect([3, 4, 0].filter(responses.hasGroupResponded)).toEqual([3])
  expect([responses.answerFor(5, 2), responses.answerFor(6, 2), responses.answerFor(5, 4)]).toEqual([
    'Sorry, no',
    '',
    '',
  ])
  expect(responses.getRsvpResponses).not.toHaveProperty('group')
})

it('takes a couple without answers, whose empty record comes as a list', async () => {
  answering({ rsvp_responses: [], response_count: 0 })
  const responses = useRsvpResponsesStore()
  await responses.load()
  expect(responses.getRsvpResponses).toEqual({})
})

describe('the RSVP form', () => {
  it('knows its first question and its meal question', () => {
    const form = useRsvpQuestionsStore()
    const ask = (id: number, question: string) => ({ id, question, question_type: 'FREE_ANSWER' as const })
    form.rsvp_questions = [ask(7, 'Which meal?')]
    expect([form.isFirstQuestion(7), form.isMealQuestion(7)]).toEqual([true, false])
    form.rsvp_questions = [ask(7, 'Coming?'), ask(8, 'Which meal?')]
    expect([form.isMealQuestion(8), form.isMealQuestion(7), form.isMealQuestion(undefined)]).toEqual([
      true,
      false,
      false,
    ])
    form.rsvp_questions = [ask(7, 'Coming?'), ask(8, 'Meal')]
    expect(form.isMealQuestion(8)).toBe(false)
    expect(form.getQuestionById('8')?.question).toBe('Meal')
  })

  it('says "Locked" once answers have come in, and can be edited when they are deleted', async () => {
    signIn()
    const form = useRsvpQuestionsStore()
    const list = useRsvpContactsStore()
    await Promise.all([form.load(), list.load()])
    const questions = form.rsvpQuestions.length
    await expect(form.deleteRsvpQuestion(3)).rejects.toBe('Locked')
    expect([form.isRsvpFormLocked, form.rsvpQuestions.length]).toEqual([true, questions])

    await useRsvpResponsesStore().deleteGuestResponses(list.getFlatListofGuests().map(({ id }) => id))
    await form.load()
    expect(form.isRsvpFormLocked).toBe(false)
    await form.deleteRsvpQuestion(3)
    expect(form.rsvpQuestions).toHaveLength(questions - 1)
  })
})

it('shows the RSVP form as off while its settings load and after they failed; a failed switch changes nothing', async () => {
  let isDown = false
  signIn(() => (isDown ? new Response(null, { status: 500 }) : undefined))
  const settings = useRsvpSettingsStore()
  await settings.load()
  expect(settings.rsvpFormEnabled).toBe(true)
  const loads = [settings.load(), settings.load()]
  expect([settings.rsvpFormEnabled, settings.deadlineDate]).toEqual([false, null])
  await Promise.all(loads)
  expect(settings.rsvpFormEnabled).toBe(true)

  isDown = true
  await expect(settings.rsvpFormToggle({ rsvp_enabled: false })).rejects.toThrow()
  expect(settings.rsvpFormEnabled).toBe(true)
  await expect(settings.load()).rejects.toMatchObject({ status: 500 })
  expect(settings.rsvpFormEnabled).toBe(false)
})

it('pages the sent e-mails and drops the photo with the e-mail it went out with', async () => {
  signIn()
  const messages = useRsvpMessagesStore()
  expect(messages.messagesInPage(0)).toEqual({ messages: [], start: 0, end: 0 })
  messages.setUploadedImage({ image_id: 4, image_urls: {} })
  await messages.sendGuestMessage({
    image_id: 4,
    subject: 'Hi',
    body: 'Hello',
    can_send: true,
    recipients: ['a@b.co'],
  })
  await messages.load()
  expect(messages.uploadedImage).toBeNull()
  expect([messages.numberOfSentMessages, messages.numberOfPages]).toEqual([14, 2])
  expect(messages.messagesInPage(1)).toMatchObject({ start: 11, end: 14 })
  expect(messages.messagesInPage(0).messages[0]?.subject).toBe('Hi')
})

it('forgets a contact person that was removed', async () => {
  const { service } = signIn()
  const assistant = useAssistantStore()
  await assistant.load()
  expect([assistant.hasContactPerson, assistant.email]).toEqual([true, 'nina@example.com'])
  service.couple.websiteExtras.assistant = null
  await assistant.load()
  expect([assistant.hasContactPerson, assistant.email]).toEqual([false, null])
})

describe('the address book', () => {
  it('finds contacts and their groups', () => {
    const book = useContactsStore()
    book.contacts = [['Mia', '', 'mia@example.com', 12]] satisfies ContactRow[]
    book.groups = { 12: { 0: 2, 2: 2, 3: 3 } }
    expect(book.getContactById('12')?.[0]).toBe('Mia')
    expect(book.getContactById(1)).toBeNull()
    expect(book.getDisplayGroupIdsArrayForContact(12)).toEqual(['2', '3'])
    expect(book.getDisplayGroupIdsArrayForContact(13)).toEqual([])
  })

  it('adds, imports and deletes contacts', async () => {
    signIn()
    const book = useContactsStore()
    await book.load()
    const before = book.userContacts.length
    await book.addContactsSpa({
      ...{ fName: 'Ida', lName: 'Stone', email: 'ida@example.com', contactId: '', address: '' },
      ...{ weddingGuest: 1, weddingParty: 0, add: 1, edit: 0 },
    })
    const ida = book.userContacts.at(-1)
    expect(book.getDisplayGroupIdsArrayForContact(ida?.[3] ?? '')).toEqual(['6'])
    await book.importCommaContactList('ida@example.com,bo@example.com')
    expect(book.userContacts).toHaveLength(before + 2)
    await book.deleteContactSpa('bo@example.com')
    await book.deleteSelectedContacts(String(ida?.[3]))
    expect(book.userContacts).toHaveLength(before)
  })

  it('rejects with false when the service refuses or says nothing', async () => {
    answering({ status: 'success' })
    const book = useContactsStore()
    await expect(book.importCommaContactList('a@b.co')).rejects.toBe(false)
    expect(book.userContacts).toEqual([])
  })
})

it('gives the regions of a country by its code', async () => {
  signIn()
  const countries = useCountriesStore()
  await countries.load()
  const regions = (code: string) =>
    countries.getRegionsByCountryCode(code).items.map((country) => country.regions.length)
  expect([regions('US'), regions('CA'), regions('PT'), regions('')]).toEqual([[51], [13], [0], []])
  expect(countries.getCountries.slice(0, 2).map(({ countryname }) => countryname)).toEqual([
    'United States',
    'Canada',
  ])
})
