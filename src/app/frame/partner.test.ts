import { cleanup, fireEvent, render, screen, waitFor, within } from '@testing-library/vue'
import { describe, expect, it } from 'vitest'
import { h, type Component } from 'vue'
import type { Couple } from '@service/records/couple'
import { sectionOf } from '@service/records/website'
import { openGuests } from '@tests/support/areas/guestList'
import { holding, loadPhoto, measurePictures } from '@tests/support/areas/photos'
import { edit, section, showWebsite } from '@tests/support/areas/website'
import { saveAgainAndAgain } from '@tests/support/ownSaves'
import { pasteCode } from '@tests/support/oneTimeCode'
import { recordChanges } from '@tests/support/recordChanges'
import { showTile } from '@tests/support/tile'
import type { SiteModuleKey } from '@/shell/records/site'
import PasswordProtectionPage from '../guests/form/PasswordProtectionPage.vue'
import ContactInformation from '../settings/contact/ContactInformation.vue'
import PrivacySettings from '../settings/privacy/PrivacySettings.vue'
import PagePasswordTile from '../settings/privacy/PagePasswordTile.vue'
import RegistryOffers from '../settings/RegistryOffers.vue'
import YourNames from '../settings/YourNames.vue'
import CoverPhotoPage from '../site/photos/CoverPhotoPage.vue'
import { useRsvpQuestionsStore } from '../store/rsvp_questions'

/** The partner's save on another phone, after this one has opened the form; then what is saved here. */
type Case = [name: string, partner: (couple: Couple) => unknown, here: () => Promise<unknown>, after: object]

const top = () => within(screen.queryAllByRole('dialog').at(-1) ?? document.body)
const press = async (name: string | RegExp, place = 0) =>
  fireEvent.click((await top().findAllByRole('button', { name }))[place]!)
const type = async (label: string, text: string, place = 0) =>
  fireEvent.update((await top().findAllByLabelText(label))[place]!, text)
const typeAndSave = async (label: string, text: string, place = 0) => {
  await type(label, text, place)
  await press('Save')
}

/** The partner has changed the same, so the first press only says so. */
const saveAgain = async () => {
  await top().findByText(/^Not saved yet: this has been changed in the meantime/)
  await press('Save')
}

const saveNewPhoto = async () => {
  if (!top().queryByRole('application')) await press('Change Photo')
  await loadPhoto()
  await press('Save')
}

const draftOf = <Key extends SiteModuleKey>({ website }: Couple, key: Key) =>
  sectionOf(website, key).draft_module_data!
const hotel = (id: number, name: string) => ({
  id,
  hotel_name: name,
  url: `https://${name}.example`,
  street_address_first: '',
  city: '',
  street_address_second: '',
  state: '',
  postal_code: '',
  discount_code: '',
  description: '',
})
const link = (name: string) => ({ link_name: name, url: `https://${name}.example`, description: '' })

const onWebsite: [SiteModuleKey, ...Case][] = [
  [
    'COVER',
    'the title, and a new photo',
    (couple) => Object.assign(draftOf(couple, 'COVER'), { module_image_id: 777 }),
    () => typeAndSave('Title', 'Us'),
    { module_image_id: 777, message: 'Us' },
  ],
  [
    'COVER',
    'a new photo, and the title',
    (couple) => Object.assign(draftOf(couple, 'COVER'), { message: 'Theirs' }),
    saveNewPhoto,
    { module_image_id: 601, message: 'Theirs' },
  ],
  ...(['COVER', 'HONEYMOON'] as const).map((key): [SiteModuleKey, ...Case] => [
    key,
    'a new photo each',
    (couple) => Object.assign(draftOf(couple, key), { module_image_id: 777 }),
    async () => {
      await saveNewPhoto()
      await saveAgain()
    },
    { module_image_id: 601 },
  ]),
  [
    'COVER',
    'the layout, and the title',
    (couple) => Object.assign(draftOf(couple, 'COVER'), { message: 'Theirs' }),
    () => press('Cover photo with profile'),
    { use_slideshow: true, message: 'Theirs' },
  ],
  [
    'WEDDING_DATE',
    'the date, and a change of plans',
    ({ detail, website }) => {
      Object.assign(sectionOf(website, 'WEDDING_DATE').draft_module_data!, {
        has_change_of_plans: true,
        original_date: '2031-05-04',
        title: 'Later',
      })
      detail.draft_date = '2031-09-06'
    },
    async () => {
      await typeAndSave('Date', '2031-10-11')
      await saveAgain()
    },
    { has_change_of_plans: true, original_date: '2031-05-04', title: 'Later' },
  ],
  [
    'DONATIONS',
    'two amounts, and the title',
    (couple) => Object.assign(draftOf(couple, 'DONATIONS'), { title: 'Theirs', amounts: [25, 100, 200] }),
    () => typeAndSave('Amount 2', '75'),
    { title: 'Theirs', amounts: [25, 75, 200] },
  ],
  [
    'DONATIONS',
    'the same amount',
    (couple) => Object.assign(draftOf(couple, 'DONATIONS'), { amounts: [30, 100, 200] }),
    async () => {
      await typeAndSave('Amount 1', '75')
      await saveAgain()
    },
    { amounts: [75, 100, 200] },
  ],
  [
    'REGISTRY_ITEMS',
    'the title, and the text',
    (couple) => Object.assign(draftOf(couple, 'REGISTRY_ITEMS'), { title: 'Theirs' }),
    () => typeAndSave('Copy', 'Ours'),
    { title: 'Theirs', description: 'Ours' },
  ],
  [
    'CONTACT_US',
    'the name, and the phone number',
    (couple) => Object.assign(draftOf(couple, 'CONTACT_US'), { use_phone: true, phone: '+1 831 555 0177' }),
    () => typeAndSave('Name', 'Mia'),
    { username: 'Mia', use_phone: true, phone: '+1 831 555 0177' },
  ],
  [
    'GUEST_RESOURCES',
    'a link each, and the text',
    (couple) =>
      Object.assign(draftOf(couple, 'GUEST_RESOURCES'), { body: 'Theirs', link: [link('bus'), link('map')] }),
    async () => {
      await press('Add Link')
      await type('Name', 'menu', 1)
      await typeAndSave('Web Address', 'https://menu.example', 1)
    },
    { body: 'Theirs', link: [link('bus'), link('map'), link('menu')] },
  ],
  [
    'GUEST_RESOURCES',
    'the same link',
    (couple) => Object.assign(draftOf(couple, 'GUEST_RESOURCES'), { link: [link('train')] }),
    async () => {
      await typeAndSave('Name', 'boat')
      await saveAgain()
    },
    { link: [{ link_name: 'boat', url: 'https://train.example' }] },
  ],
  [
    'TRAVEL_AND_ACCOMMODATION',
    'another hotel',
    (couple) =>
      void (draftOf(couple, 'TRAVEL_AND_ACCOMMODATION').schema = [hotel(2, 'second'), hotel(3, 'third')]),
    async () => {
      await press('Add Hotel')
      await type('Business Name:', 'fourth')
      await typeAndSave('URL', 'https://fourth.example')
    },
    { schema: [{ id: 2 }, { id: 3 }, { id: 4, hotel_name: 'fourth' }] },
  ],
  [
    'TRAVEL_AND_ACCOMMODATION',
    'the same hotel, which has moved',
    (couple) =>
      draftOf(couple, 'TRAVEL_AND_ACCOMMODATION').schema?.unshift(hotel(9, 'new'), {
        ...draftOf(couple, 'TRAVEL_AND_ACCOMMODATION').schema!.shift()!,
        discount_code: 'THEIRS',
      }),
    async () => {
      await press('first')
      await typeAndSave('City', 'Carmel')
    },
    { schema: [{ id: 9, city: '' }, { id: 1, city: 'Carmel', discount_code: 'THEIRS' }, { id: 2 }] },
  ],
  [
    'TRAVEL_AND_ACCOMMODATION',
    'the address of the same hotel',
    (couple) =>
      Object.assign(draftOf(couple, 'TRAVEL_AND_ACCOMMODATION').schema![0]!, {
        street_address_first: '5 Pier Road',
        postal_code: '93940',
        description: 'Theirs',
      }),
    async () => {
      await press('first')
      await typeAndSave('Zip / Postal Code', '93921')
      await saveAgain()
    },
    {
      schema: [{ street_address_first: '', postal_code: '93921', description: 'Theirs' }, { id: 2 }],
    },
  ],
  [
    'TRAVEL_AND_ACCOMMODATION',
    'a removed hotel each',
    (couple) => draftOf(couple, 'TRAVEL_AND_ACCOMMODATION').schema!.shift(),
    () => press('Remove hotel', 1),
    { schema: [] },
  ],
]

it.each(onWebsite)(
  'keeps what both partners change at the same time: %s, %s',
  async (key, _, partner, here, after) => {
    const { service } = await showWebsite({
      change(couple) {
        couple.detail.draft_date = '2031-05-04'
        draftOf(couple, 'GUEST_RESOURCES').link = [link('bus')]
        draftOf(couple, 'TRAVEL_AND_ACCOMMODATION').schema = [hotel(1, 'first'), hotel(2, 'second')]
      },
    })
    await edit(key)
    partner(service.couple)
    await here()
    await screen.findByText(/changes saved/)
    expect(draftOf(service.couple, key)).toMatchObject(after)
    if (key === 'WEDDING_DATE') expect(service.couple.detail.draft_date).toBe('2031-10-11')
  },
)

it('names a hotel that the partner has deleted as such, and does not bring it back', async () => {
  const { service } = await showWebsite({
    change: (couple) => void (draftOf(couple, 'TRAVEL_AND_ACCOMMODATION').schema = [hotel(1, 'first')]),
  })
  await edit('TRAVEL_AND_ACCOMMODATION')
  await press('first')
  draftOf(service.couple, 'TRAVEL_AND_ACCOMMODATION').schema = []
  await typeAndSave('City', 'Carmel')
  await screen.findByText('This hotel has been deleted in the meantime.')
  expect(screen.getByLabelText<HTMLInputElement>('City').value).toBe('Carmel')
  expect(draftOf(service.couple, 'TRAVEL_AND_ACCOMMODATION').schema).toEqual([])
})

it('does not bring back a cover photo that is cropped while the partner replaces it', async () => {
  const { service, sent } = await showWebsite()
  measurePictures()
  await edit('COVER')
  await press('Edit photo')
  await screen.findByRole('application')
  draftOf(service.couple, 'COVER').module_image_id = 777
  await type('Opacity', '0')
  await press('Save')
  await screen.findByText(/^The photo has been replaced in the meantime/)
  expect(sent('site-images')).toEqual([])
})

it('warns before the page of the cover photo replaces the partner’s', async () => {
  const { service } = await showTile(CoverPhotoPage)
  draftOf(service.couple, 'COVER').module_image_id = 777
  await loadPhoto()
  await press('Save')
  await saveAgain()
  await waitFor(() => expect(draftOf(service.couple, 'COVER').module_image_id).toBe(601))
})

it('keeps a place, the honeymoon, the slides, the design and the order of sections that the partner changes', async () => {
  const { service } = await showWebsite({
    change: (couple) => void (draftOf(couple, 'COVER').use_slideshow = true),
  })
  const { couple } = service
  const { detail, website, websiteExtras } = couple
  const saved = (name: string) => screen.findByText(`${name} changes saved`)

  await edit('WEDDING_LOCATION')
  Object.assign(detail, { draft_cname: 'The Old Mill', draft_rname: 'The Barn' })
  await typeAndSave('Zip / Postal Code', '93921')
  await saved('Wedding Location')
  expect(detail).toMatchObject({ draft_cname: 'The Old Mill', draft_czip: '93921', draft_rname: 'The Barn' })

  await edit('HONEYMOON')
  detail.draft_destination = 'Kyoto'
  await typeAndSave('Description', 'Temples')
  await saved('Honeymoon')
  expect(detail).toMatchObject({ draft_destination: 'Kyoto', draft_description: 'Temples' })

  await edit('COVER')
  await press('Edit slideshow')
  await screen.findByText('Slide 3')
  couple.images = couple.images.filter(({ id }) => id !== 601)
  await press('Remove slide image')
  await press('Delete')
  await saved('Edit Slide Show')
  expect(couple.images.map(({ id }) => id)).toEqual([602])
  await press('Close')
  await press('Close')

  websiteExtras.site_theme.draft_font_id = 3
  await fireEvent.click(screen.getByTitle('Colors'))
  await press('Color scheme Plum over Blush')
  await saved('Custom')
  expect(websiteExtras.site_theme).toMatchObject({ draft_font_id: 3, draft_color_id: 3 })

  const [cover, greeting, date, ...others] = website.modules
  ;[cover, date, greeting, ...others].forEach((one, place) => (one!.display_order = place + 1))
  await fireEvent.click(section('DONATIONS').getByRole('button', { name: 'Move up' }))
  const order = () =>
    [...website.modules]
      .sort((one, other) => one.display_order - other.display_order)
      .map(({ module_key }) => module_key)
  await waitFor(() => expect(order().indexOf('DONATIONS')).toBeLessThan(order().indexOf('REGISTRY_ITEMS')))
  expect(order().slice(0, 3)).toEqual(['COVER', 'WEDDING_DATE', 'GREETING'])
})

it('keeps what both partners change in the settings', async () => {
  const names = await showTile(YourNames)
  names.service.couple.settings.registrants[1]!.fname = 'Benjamin'
  await typeAndSave('First name', 'Anna')
  await screen.findByText('Changes saved')
  expect(names.service.couple.settings.registrants).toMatchObject([{ fname: 'Anna' }, { fname: 'Benjamin' }])
  names.unmount()

  const offers = await showTile(RegistryOffers)
  const { settings } = offers.service.couple
  const before = settings.travelNeeds
  settings.travelNeeds = { ...before, cruises: !Number(before.cruises) }
  await fireEvent.click(screen.getByLabelText('Airfare'))
  await press('Save')
  await screen.findByText('Changes saved')
  expect(settings.travelNeeds).toMatchObject({
    cruises: !Number(before.cruises),
    airfare: !Number(before.airfare),
  })
  offers.unmount()

  const contact = await showTile(ContactInformation, { change: ({ user }) => (user.mfa_method = 'EMAIL') })
  await type('Email Addresses', 'anna@example.com')
  await press('SAVE')
  await screen.findByLabelText('Digit 1')
  const { couple } = contact.service
  couple.settings.phone.phone_number = '8315550177'
  couple.account.email = 'ben@example.com'
  await pasteCode()
  await screen.findByText(/changed in the meantime/)
  expect(couple.account.email).toBe('ben@example.com')
  await press('SAVE')
  await screen.findByText('Changes saved')
  expect([couple.account.email, couple.settings.phone.phone_number]).toEqual([
    'anna@example.com',
    '8315550177',
  ])
})

type Passwords = [
  page: string,
  screenShown: Component,
  label: string,
  stored: (couple: Couple, password?: string | null) => unknown,
]

const passwords: Passwords[] = [
  [
    'the website',
    PrivacySettings,
    'Set a password (min 4 characters)',
    ({ website }, password = website.password) => (website.password = password),
  ],
  [
    'the RSVP form',
    PasswordProtectionPage,
    'Choose a password*',
    ({ guests: { settings } }, password = settings.rsvp_password) => (settings.rsvp_password = password),
  ],
]

describe.each(passwords)('the password of %s', (_, screenShown, label, stored) => {
  it.each([
    ['set', null, 'theirs', /password has been set in the meantime/],
    ['switched off', 'former', null, /password has been switched off in the meantime/],
  ])('that the partner has just %s is replaced only after a warning', async (_, before, theirs, warning) => {
    const { service } = await showTile(screenShown, { change: (couple) => void stored(couple, before) })
    if (!screen.queryByLabelText(label)) {
      await fireEvent.click(screen.queryByText('Change password') ?? screen.getAllByRole('switch')[0]!)
    }
    stored(service.couple, theirs)
    await typeAndSave(label, 'ours')
    await screen.findByText(warning)
    expect([stored(service.couple), screen.getByLabelText<HTMLInputElement>(label).value]).toEqual([
      theirs,
      'ours',
    ])
    await press('Save')
    await waitFor(() => expect(stored(service.couple)).toBe('ours'))
  })
})

/** What other servers and earlier versions have stored, in the country of a British couple. */
function storeOddly(couple: Couple) {
  const { detail, website } = couple
  website.holdsDrafts = true
  Object.assign(detail, {
    draft_aboutcouple: 'Welcome! '.repeat(200),
    draft_cregionid: 'Prizren District',
    draft_cregionname: 'Prizren District',
    draft_ccountryid: null,
    draft_ccountryname: 'Kosovo',
  })
  Object.assign(draftOf(couple, 'DONATIONS'), { description: null, amounts: [50, '100.00', '1,250.00'] })
  Object.assign(draftOf(couple, 'REGISTRY_ITEMS'), { title: null, description: 'Ours. '.repeat(50) })
  Object.assign(draftOf(couple, 'CONTACT_US'), { use_phone: true, phone: '0114 496 0123' })
  Object.assign(draftOf(couple, 'GUEST_RESOURCES'), {
    body: 'Bring a hat. '.repeat(500),
    link: [
      { ...link('bus'), url: 'www.bus.example', icon: 'bus' },
      { ...link('map'), url: 'map.example' },
    ],
  })
  Object.assign(draftOf(couple, 'UPDATES'), { title: 'News from the two of us, and from the dog' })
}

const draftField = (key: SiteModuleKey, field: string) => `website.modules.${key}.draft_module_data.${field}`

/** With the path of the only field of the couple's record that the save may change. */
const ownTexts: [SiteModuleKey, label: string, text: (round: number) => string, changed: string][] = [
  ['COVER', 'Title', (round) => `Us ${round}`, draftField('COVER', 'message')],
  ['GREETING', 'Copy', (round) => `Hello ${round}`.padEnd(1100, '!'), 'detail.draft_aboutcouple'],
  ['WEDDING_DATE', 'Date', (round) => `2031-10-0${round}`, 'detail.draft_date'],
  ['DONATIONS', 'Title', (round) => `Gift ${round}`, draftField('DONATIONS', 'title')],
  ['DONATIONS', 'Amount 1', (round) => `2${round}`, draftField('DONATIONS', 'amounts.0')],
  [
    'REGISTRY_ITEMS',
    'Copy',
    (round) => `Ours ${round}`.padEnd(200, '!'),
    draftField('REGISTRY_ITEMS', 'description'),
  ],
  ['CONTACT_US', 'Name', (round) => `Mia ${round}`, draftField('CONTACT_US', 'username')],
  ['CONTACT_US', 'Phone', (round) => `+1 831 555 017${round}`, draftField('CONTACT_US', 'phone')],
  ['CONTACT_US', 'Email', (round) => `mia${round}@example.com`, 'websiteExtras.contactEmail'],
  ['GUEST_RESOURCES', 'Name', (round) => `Map ${round}`, draftField('GUEST_RESOURCES', 'link.0.link_name')],
  ['WEDDING_LOCATION', 'Zip / Postal Code', (round) => `9392${round}`, 'detail.draft_czip'],
  ['HONEYMOON', 'Description', (round) => `Temples ${round}`, 'detail.draft_description'],
  ['UPDATES', 'Title:', (round) => `News ${round}`, draftField('UPDATES', 'title')],
]

it.each(ownTexts)(
  'saves nothing but the edited field, and never takes it for the partner’s: %s, %s',
  async (key, label, text, changed) => {
    const { connection, service } = await showWebsite({ couple: 'pounds', change: storeOddly })
    const changes = recordChanges(service.couple)
    const close = async () => {
      await press(/^(Cancel|Close)$/)
      await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
    }
    const open = async () => {
      if (screen.queryByRole('dialog')) await close()
      await edit(key)
    }
    await saveAgainAndAgain(connection, open, async (round) => {
      if (!screen.queryByRole('dialog')) await edit(key)
      await typeAndSave(label, text(round))
    })
    expect(changes()).toEqual([changed])
  },
)

it('never takes for the partner’s what was saved here: the cover photo', async () => {
  const { connection } = await showWebsite()
  const open = () => screen.queryByRole('dialog') ?? edit('COVER')
  await saveAgainAndAgain(connection, open, async () => {
    await open()
    await saveNewPhoto()
  })
})

it.each(['COVER', 'HONEYMOON'] as const)(
  'replaces an own photo while it is being saved, and offers the last one again if it fails: %s',
  async (key) => {
    const first = holding('/site-images')
    let later = 0
    const answer = (request: Request) =>
      first.answer(request) ??
      (request.url.includes('/site-images') && ++later === 2 ? new Response('', { status: 422 }) : undefined)
    const { service } = await showWebsite({ answer })
    for (let photo = 1; photo <= 3; photo++) {
      await edit(key)
      await saveNewPhoto()
      await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
    }
    first.release()
    await screen.findByText('Sorry, there was an error. Please try again.')
    expect(draftOf(service.couple, key).module_image_id).toBe(602)
    await edit(key)
    await screen.findByRole('application')
    await press('Save')
    await waitFor(() => expect(draftOf(service.couple, key).module_image_id).toBe(603))
  },
)

const ownSettings: [
  form: string,
  changed: string,
  tile: Component,
  save: (round: number) => Promise<unknown>,
][] = [
  [
    'the names',
    'settings.registrants.0.fname',
    YourNames,
    (round) => typeAndSave('First name', `Ana${round}`),
  ],
  [
    'the password of the website',
    'website.password',
    PagePasswordTile,
    async (round) => {
      if (!screen.queryByLabelText(/^Set a password/)) {
        await fireEvent.click(screen.queryByText('Change password') ?? screen.getByRole('switch'))
      }
      await typeAndSave('Set a password (min 4 characters)', `secret ${round}`)
    },
  ],
  [
    'the password of the RSVP form',
    'guests.settings.rsvp_password',
    PasswordProtectionPage,
    async (round) => {
      if (!screen.queryByLabelText('Choose a password*')) await fireEvent.click(screen.getByRole('switch'))
      await typeAndSave('Choose a password*', `secret ${round}`)
    },
  ],
]

it.each(ownSettings)(
  'saves nothing but the edited field, and never takes it for the partner’s: %s',
  async (_, changed, tile, save) => {
    const { connection, router, service } = await showTile(tile)
    const changes = recordChanges(service.couple)
    const open = async () => {
      cleanup()
      render(() => h(tile), { global: { plugins: [router] } })
      await waitFor(() => expect(screen.queryByRole('status', { name: 'Loading' })).toBeNull())
    }
    await saveAgainAndAgain(connection, open, save)
    expect(changes()).toEqual([changed])
  },
)

it.each([
  ['in a typed country', { country_code: null, state: 'Prizren District', phone: '020 7946 0018' }],
  [
    'with a region that is no US state',
    { country_code: 'US', state: 'Bavaria', phone: '831-555-0142 ext. 5' },
  ],
  ['with long texts', { country_code: 'GB', address1: 'Old Mill '.repeat(40).trim(), title: 'Lady' }],
])('saves nothing but the edited field of a guest %s', async (_, fields) => {
  const { guests } = await openGuests('/guest/guest-list/view/1', {
    parties: [[{ name: 'Ada Reed', ...fields }, 'Bo Reed']],
  })
  await screen.findByText('Mailing Address')
  const changes = recordChanges(guests)
  await typeAndSave('Last Name *', 'Reid')
  await screen.findByText('Guest saved')
  expect(changes()).toEqual(['groups.0.guests.0.lname'])
})

describe('a guest whom the partner', () => {
  const parties = [['Ada Reed'], ['Bo Reed']]

  it('has moved and changed is saved in the new party', async () => {
    const { guests } = await openGuests('/guest/guest-list/view/1', { parties })
    await screen.findByText('Mailing Address')
    const [ada, bo] = guests.groups.flatMap((group) => group.guests)
    const moved = { ...ada!, guest_group_id: 102, phone: '555 0100', address1: '9 New Street' }
    guests.groups = [{ id: 102, guests: [bo!, moved] }]
    await typeAndSave('City', 'Bath')
    await saveAgain()
    await screen.findByText('Guest saved')
    expect(guests.groups[0]?.guests[1]).toMatchObject({
      fname: 'Ada',
      phone: '555 0100',
      // No mixture of two addresses.
      city: 'Bath',
      address1: null,
    })
  })

  it('has deleted is reported as deleted, and the typed text stays', async () => {
    const { guests, sent } = await openGuests('/guest/guest-list/view/1', { parties })
    await screen.findByText('Mailing Address')
    guests.groups.shift()
    await typeAndSave('City', 'Bath')
    await screen.findByText('This guest has been deleted in the meantime.')
    expect(screen.getByLabelText<HTMLInputElement>('City').value).toBe('Bath')
    await typeAndSave('City', 'Wells')
    await screen.findByText('This guest has been deleted in the meantime.')
    expect(sent('update-guest')).toEqual([])
  })

  it('has added as well is not on the list twice', async () => {
    const { guests, sent, router } = await openGuests('/guest/guest-list', { parties: [['Ada Reed']] })
    const addElsewhere = (party: number, fname: string | null, lname: string | null) => {
      const members = guests.groups[party]!.guests
      members.push({ ...members[0]!, id: ++guests.lastId, fname, lname })
    }
    const sizes = () => guests.groups.map((party) => party.guests.length)
    await screen.findByText('Ada Reed')
    await router.push('/guest/guest-list/add')
    await screen.findByText('Mailing Address')
    addElsewhere(0, 'Bo', 'Reed')
    await type('First Name *', 'Bo')
    await typeAndSave('Last Name *', 'Reed')
    await screen.findByText(/^Bo Reed has been added in the meantime/)
    expect(sent('add-new')).toEqual([])
    // There can be two guests of the same name.
    await press('Save')
    const [newest] = await screen.findAllByText('Bo Reed')
    expect(sizes()).toEqual([1, 2])

    await fireEvent.click(newest!)
    await press('Add New Guest to Party')
    await fireEvent.click(screen.getByLabelText('Name unknown'))
    addElsewhere(0, null, null)
    await typeAndSave('City', 'Bath')
    await waitFor(() => expect(guests.groups[0]!.guests[0]!.city).toBe('Bath'))
    expect(sizes()).toEqual([2, 2])

    await router.push('/guest/guest-list/edit-party/1')
    await press('Add To Party')
    await press('New Guest')
    addElsewhere(1, 'Cy', 'Reed')
    await type('First Name *', 'Cy')
    await typeAndSave('Last Name *', 'Reed')
    await screen.findByText(/^Cy Reed has been added in the meantime/)
    expect(sizes()).toEqual([2, 3])
  })

  it('has deleted does not close the party that is being edited', async () => {
    const { guests, sent } = await openGuests('/guest/guest-list/edit-party/1', {
      parties: [['Ada Reed', 'Bo Reed']],
    })
    await press('Add To Party')
    await press('New Guest')
    guests.groups[0]!.guests.shift()
    await type('First Name *', 'Cy')
    await typeAndSave('Last Name *', 'Reed')
    await screen.findByText('Cy Reed')
    expect(sent('add-new')).toMatchObject([{ group_id: guests.groups[0]!.id }])
    await screen.findByRole('heading', { name: 'Edit Party' })
  })
})

it('keeps the choices that are typed while the partner makes the question a short text, and the other way round', async () => {
  const { guests } = await openGuests('/guest/rsvp-form', {
    parties: [['Ada Reed']],
    change({ questions }) {
      Object.assign(questions[2]!, { question_type: 'MULTIPLE_CHOICE', options: ['Early', 'Late'] })
    },
  })
  const question = guests.questions[2]!
  const openQuestion = async () => {
    await fireEvent.click((await screen.findAllByRole('button', { name: 'Edit' }))[2]!)
    await screen.findByText('Edit Question')
  }
  await openQuestion()
  Object.assign(question, { question_type: 'FREE_ANSWER', options: undefined, required: true })
  await typeAndSave('Answer Choice 2', 'Midnight')
  await saveAgain()
  await waitFor(() => expect(question.options).toEqual(['Early', 'Midnight']))
  expect(question).toMatchObject({ question_type: 'MULTIPLE_CHOICE', required: true })

  await openQuestion()
  Object.assign(question, { question_type: 'FREE_ANSWER', options: undefined })
  await typeAndSave('Question Prompt*', 'Which bus?')
  await waitFor(() => expect(question.question).toBe('Which bus?'))
  expect(question).toMatchObject({ question_type: 'FREE_ANSWER', options: undefined })
})

it.each(['/guest/rsvp-form', '/guest/rsvp-form/add-question'])(
  'warns before guests are asked the same question twice, opened at %s',
  async (path) => {
    const { guests, sent, router } = await openGuests(path, { parties: [['Ada Reed']] })
    await waitFor(() => expect(useRsvpQuestionsStore()._ts).toBeGreaterThan(0))
    await router.push('/guest/rsvp-form/add-question')
    guests.questions.push({ id: 90, question_type: 'FREE_ANSWER', question: 'Which bus?', required: false })
    await fireEvent.click(await screen.findByLabelText('Short text response'))
    await typeAndSave('Question Prompt*', 'which bus? ')
    await screen.findByText(/^This question has been added in the meantime/)
    expect(sent('add-update-question')).toEqual([])
    await press('Save')
    await screen.findByText('which bus?')
    expect(guests.questions.filter(({ question }) => /which bus/i.test(question))).toHaveLength(2)
  },
)

it('keeps the choices that both partners add to a question, and does not bring back a deleted one', async () => {
  const { guests, sent } = await openGuests('/guest/rsvp-form', { parties: [['Ada Reed']] })
  const meal = guests.questions[1]!
  const choices = [...meal.options!]
  await fireEvent.click((await screen.findAllByRole('button', { name: 'Edit' }))[1]!)
  await screen.findByText('Edit Question')
  meal.options = ['Soup', ...choices]
  await press('+ Add Choice')
  await typeAndSave(`Answer Choice ${choices.length + 1}`, 'Pie')
  await waitFor(() => expect(meal.options).toEqual(['Soup', ...choices, 'Pie']))

  await fireEvent.click((await screen.findAllByRole('button', { name: 'Edit' }))[1]!)
  await screen.findByText('Edit Question')
  guests.questions.splice(1, 1)
  await typeAndSave('Answer Choice 1', 'Stew')
  await screen.findByText('This question has been deleted in the meantime.')
  expect(sent('add-update-question')).toHaveLength(1)
})
