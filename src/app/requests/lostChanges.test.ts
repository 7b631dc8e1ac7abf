import { effectScope } from 'vue'
import { afterEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { setUpTwoFactor } from '@service/records/twoFactor'
import { untilQuiet } from '@tests/support/localService'
import { signIn } from '@tests/support/signIn'
import { withoutKeys } from '@tests/support/withoutKeys'
import type { UnconfirmedError } from '@/shell/failures'
import { useScreenLoad } from '../common/useScreenLoad'
import { useContactInfoStore } from '../store/contact_info'
import { useDetailStore } from '../store/detail'
import { useEmailPreferencesStore } from '../store/email_preferences'
import { useItemsStore } from '../store/items'
import { usePaymentTypeStore } from '../store/payment_type'
import { usePaypalCpSettingsStore } from '../store/paypal_cp_settings'
import { useRegistrantsStore } from '../store/registrants'
import { useRsvpContactsStore } from '../store/rsvp_contacts'
import { useRsvpMessagesStore } from '../store/rsvp_messages'
import { useRsvpQuestionsStore } from '../store/rsvp_questions'
import { useRsvpResponsesStore } from '../store/rsvp_responses'
import { useRsvpSettingsStore } from '../store/rsvp_settings'
import { useSiteStore } from '../store/site'
import { useSiteModulesStore } from '../store/site_modules'
import { useSiteThemeStore } from '../store/site_theme'
import { useStripeBankAccountStore } from '../store/stripe_bank_account'
import { useTwoFactorStore } from '../store/two_factor'
import { useUserStore } from '../store/user'

type Service = ReturnType<typeof signIn>['service']
type Couple = Service['couple']
type Case = [name: string, change: () => Promise<unknown>, held: (couple: Couple) => unknown]

const email = { subject: 'Hi', body: 'See you', can_send: true, recipients: ['a@b.co'], image_id: 0 }
const contact = {
  personal_email: 'anna@example.com',
  personal_phone: '8315550199',
  personal_phone_country_code: '1',
  personal_phone_can_receive_sms: '1' as const,
}
const names = [
  { fname: 'Anna', mname: '', lname: 'Costa', type: 'bride' },
  { fname: 'Ben', mname: 'J.', lname: 'Hart', type: 'groom' },
] as const
const place = {
  name: 'The Pier',
  countryCode: 'US',
  address1: '1 Dock Street',
  address2: null,
  city: 'Carmel',
  province: 'CA',
  postalCode: '93921',
}

const party = () => useRsvpContactsStore().rsvpGuestGroups.find(({ guests }) => guests.length > 1)!
const others = () =>
  useRsvpContactsStore().rsvpGuestGroups.filter(({ guests }) => guests.length === 1 && guests[0]!.fname)
const [listOfGuests, form] = [
  ({ guests }: Couple) => guests.groups.map((group) => group.guests),
  ({ guests }: Couple) => guests.questions,
]
const site = ({ website, detail }: Couple) => [website, detail]

/** The only case that needs RSVP responses: once there are some, parties and questions cannot be changed. */
const DELETED_RSVPS = 'deleted RSVP responses'

const cases: Case[] = [
  ['two-factor sign-in', () => useTwoFactorStore().disable(), ({ user }) => user.mfa_method],
  [
    'the payment option',
    () => usePaymentTypeStore().choose({ country: 'US', currency: 'USD', payment_type: 'STRIPE' }),
    ({ settings }) => settings.payment_type.online_payment_type,
  ],
  [
    'the bank account',
    () => useStripeBankAccountStore().save({ account_number: '123456', routing_number: '110000000' }),
    ({ settings }) => settings.bankAccountEnd,
  ],
  ['unlinking PayPal', () => usePaypalCpSettingsStore().disconnect(), ({ settings }) => settings.paypal],
  ['the page password', () => useSiteStore().savePassword('secret'), ({ website }) => website.password],
  ['hiding from search engines', () => useUserStore().setHidden(true), ({ user }) => user.hide],
  ['the contact data', () => useContactInfoStore().save(contact), ({ account }) => account.email],
  [
    'the names',
    () => useRegistrantsStore().saveNames([{ ...names[0] }, { ...names[1] }]),
    ({ settings }) => settings.registrants,
  ],
  [
    'an e-mail preference',
    () => {
      const store = useEmailPreferencesStore()
      const field = Object.keys(store.prefs)[0]!
      return store.toggleField(field, !store.isOn(field))
    },
    ({ classic }) => classic.email_preferences,
  ],
  ['an e-mail to guests', () => useRsvpMessagesStore().sendGuestMessage(email), (one) => one.guests.messages],
  ['a new guest', () => useRsvpContactsStore().addNewGuest({ fname: 'Wren', lname: 'Low' }), listOfGuests],
  [
    'a file with one guest',
    () => useRsvpContactsStore().uploadGuestBulk(new File(['First Name,Last Name\nAda,Stone\n'], 'one.csv')),
    listOfGuests,
  ],
  [
    'a new member of a party',
    () => {
      const { id, guest_group_id, title, fname, lname, ...details } = others()[0]!.guests[0]!
      return useRsvpContactsStore().updateGuest({
        ...details,
        guest_id: id,
        group_id: guest_group_id,
        is_main_guest: true,
        main_title: title,
        main_fname: fname,
        main_lname: lname,
        more_guests: [{ title: '', fname: 'Ida', lname: 'Moss', name_unknown: false }],
      })
    },
    listOfGuests,
  ],
  ['ungrouping a party', () => useRsvpContactsStore().ungroupParty({ group_id: party().id }), listOfGuests],
  [
    'a new party',
    () => {
      const [first, second] = others()
      const [candidate_id, added] = [first!.guests[0]!.id, second!.guests[0]!.id]
      return useRsvpContactsStore().groupGuestsToNewParty({ candidate_id, guests_to_add: [added] })
    },
    listOfGuests,
  ],
  [
    'a new question',
    () =>
      useRsvpQuestionsStore().saveOrUpdateQuestion({
        question_type: 'FREE_ANSWER',
        question_text: 'Any song?',
      }),
    form,
  ],
  [
    'a changed question',
    () => {
      const question_type = 'MULTIPLE_CHOICE' as const
      const question_id = useRsvpQuestionsStore().rsvp_questions.at(-1)!.id
      const question = { question_id, question_type, question_text: 'Any song?', question_options: ['Yes'] }
      return useRsvpQuestionsStore().saveOrUpdateQuestion(question)
    },
    form,
  ],
  [
    'the RSVP password',
    () => useRsvpSettingsStore().updatePassword({ password: 'x7' }),
    (one) => one.guests.settings,
  ],
  [
    DELETED_RSVPS,
    () => {
      const responses = Object.values(useRsvpResponsesStore().rsvp_responses)[0]!
      return useRsvpResponsesStore().deleteGroupResponses([Number(Object.keys(responses)[0])])
    },
    ({ guests }) => guests.answers,
  ],
  [
    'a hidden section',
    () => useSiteModulesStore().changeVisibility(useSiteModulesStore().greeting!, true),
    site,
  ],
  ['a moved section', () => useSiteModulesStore().reorder(useSiteModulesStore().greeting!, 'down'), site],
  ['the greeting', () => useSiteModulesStore().saveGreeting(useSiteModulesStore().greeting!, 'Hello!'), site],
  ['a place', () => useDetailStore().savePlace('ceremony', place), site],
  [
    'the design',
    () => useSiteThemeStore().savePart({ font_id: 3 }),
    ({ websiteExtras }) => websiteExtras.site_theme,
  ],
  [
    'a suggested gift',
    () => useItemsStore().addSuggestion({ sample_item_id: 1 }, (added) => added.length > 0),
    ({ registry }) => registry.items,
  ],
]

/** A signed-in couple with every store loaded. */
async function opened(name: string, answer?: (request: Request, service: Service) => Promise<Response>) {
  const page: ReturnType<typeof signIn> = signIn((request) => answer?.(request, page.service))
  const { couple } = page.service
  couple.settings.paypal.merchant_id = 'LINKED'
  setUpTwoFactor(couple, { method: 'EMAIL', confirmed: true })
  if (name !== DELETED_RSVPS) couple.guests.answers = {}
  await Promise.all(
    [
      useUserStore(),
      usePaymentTypeStore(),
      useStripeBankAccountStore(),
      usePaypalCpSettingsStore(),
      useSiteStore(),
      useContactInfoStore(),
      useRegistrantsStore(),
      useEmailPreferencesStore(),
      useRsvpMessagesStore(),
      useRsvpContactsStore(),
      useRsvpQuestionsStore(),
      useRsvpResponsesStore(),
      useRsvpSettingsStore(),
      useSiteModulesStore(),
      useDetailStore(),
      useSiteThemeStore(),
      useItemsStore(),
    ].map((module) => module.load()),
  )
  return page
}

describe('a change whose response gets lost', () => {
  afterEach(() => vi.useRealTimers())

  it.each(cases)('succeeds if the reloaded record shows it: %s', async (name, change, held) => {
    const { service, connection } = await opened(name)
    const before = JSON.stringify(held(service.couple))
    connection.losesChanges = true
    await change()
    expect(JSON.stringify(held(service.couple))).not.toBe(before)
  })

  // These load the record first, so they fail before they send anything.
  const loadFirst = [
    'unlinking PayPal',
    DELETED_RSVPS,
    'a file with one guest',
    'a moved section',
    'a new party',
    'the design',
  ]
  const sentAtOnce = cases.filter(([name]) => !loadFirst.includes(name))
  it.each(sentAtOnce)('ends as unconfirmed if the record cannot be reloaded: %s', async (name, change) => {
    const { connection } = await opened(name)
    Object.assign(connection, { losesChanges: true, losesLoads: true })
    await expect(change()).rejects.toMatchObject({ name: 'UnconfirmedError' })
  })

  const additions = [
    'a new guest',
    'a file with one guest',
    'a new member of a party',
    'a new question',
    'a suggested gift',
    'an e-mail to guests',
  ]
  const added = cases.filter(([name]) => additions.includes(name))

  /** The server makes the first change only when `actLate` is called, after the app has stopped waiting. */
  async function openedWithLateServer(name: string) {
    let late: (() => Promise<Response>) | undefined
    const { service } = await opened(name, async (request, server) => {
      const act = () => withoutKeys(request, server)
      if (request.method === 'GET' || late) return act()
      late = act
      return new Response(null, { status: 504 })
    })
    return { service, actLate: () => late?.() }
  }

  it.each(added)(
    'is made once, even if the server acts after the timeout: %s',
    async (name, change, held) => {
      const { service, actLate } = await openedWithLateServer(name)
      await expect(change()).rejects.toMatchObject({ name: 'UnconfirmedError' })
      await actLate()
      const once = JSON.stringify(held(service.couple))
      await change()
      expect(JSON.stringify(held(service.couple))).toBe(once)
    },
  )

  const guestLists = ['a new guest', 'a file with one guest', 'a new party', 'a new question', DELETED_RSVPS]
  it.each(cases.filter(([name]) => guestLists.includes(name)))(
    'appears on an open screen, if the server acts after the timeout: %s',
    async (name, change) => {
      const { actLate } = await openedWithLateServer(name)
      const [guests, form, responses] = [
        useRsvpContactsStore(),
        useRsvpQuestionsStore(),
        useRsvpResponsesStore(),
      ]
      const shown = () =>
        JSON.stringify([guests.rsvpGuestGroups, form.rsvp_questions, responses.rsvp_responses])
      const screen = effectScope()
      screen.run(() => useScreenLoad([guests, form, responses]))
      onTestFinished(() => screen.stop())
      vi.useFakeTimers({ now: Date.now(), shouldAdvanceTime: true })
      await expect(change()).rejects.toMatchObject({ name: 'UnconfirmedError' })
      const before = shown()
      await vi.advanceTimersByTimeAsync(10_000)
      await untilQuiet()
      expect(shown()).toBe(before)
      await actLate()
      await vi.advanceTimersByTimeAsync(60_000)
      await vi.waitFor(() => expect(shown()).not.toBe(before))
    },
  )

  it('is followed by its second request, also if it is known to be made only later', async () => {
    const { requests, connection } = await opened('the greeting')
    const modules = useSiteModulesStore()
    Object.assign(connection, { losesChanges: true, losesLoads: true })
    const failure = await modules.saveGreeting(modules.greeting!, 'Hello!').catch((error: unknown) => error)
    Object.assign(connection, { losesChanges: false, losesLoads: false })
    requests.length = 0
    expect(await (failure as UnconfirmedError).lookUp?.()).toBe(true)
    const sent = requests.filter(({ method }) => method !== 'GET')
    expect(sent).toMatchObject([{ method: 'PUT', body: expect.stringContaining('Hello!') as string }])
  })

  it('resolves within seconds even if the record cannot be reloaded', async () => {
    let isDown = false
    signIn(({ method }) => {
      if (!isDown) return undefined
      return method === 'GET' ? new Promise(() => undefined) : new Response(null, { status: 504 })
    })
    await useUserStore().load()
    isDown = true
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    const failed = vi.fn()
    useUserStore().setHidden(true).catch(failed)
    for (let second = 0; second < 10; second++) await vi.advanceTimersByTimeAsync(1000)
    expect(failed).toHaveBeenCalledOnce()
  })
})
