/*
 * The tests cover the form for adding and editing a guest. The table at the start calls checkGuest
 * directly; the others open the guest list on a test service with given parties, fill in fields by
 * id or label, save, and compare the messages with the requests sent and the stored guests.
 * Several change the service's data or break the connection while the form is open, to imitate a
 * partner's edit, a guest's reply or a lost answer.
 */
import { screen, waitFor } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { describe, expect, it, vi } from 'vitest'
import { openGuestList, press, refusing } from '@tests/support/areas/guestList'
import { untilQuiet } from '@tests/support/localService'
import { checkGuest, valuesOf } from './guestForm'

const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label)
/**
 * The main guest's fields have ids such as "fname-1", while party members count from zero:
 * "fname0", "fname1". The cast hides a null, so a wrong id fails only when the element is used.
 */
const byId = (id: string) => document.getElementById(`add-guest-${id}`) as HTMLInputElement
const TIP = 'Guests in the same party must RSVP together.'

async function fill(texts: Record<string, string>) {
  // The form is there once this heading shows; byId does not wait by itself.
  await screen.findByText('Mailing Address')
  for (const [id, text] of Object.entries(texts)) {
    await userEvent.clear(byId(id))
    await userEvent.type(byId(id), text)
  }
}

it.each([
  ['', undefined, ''],
  ['ada@example.com ', undefined, 'Please enter valid e-mail'],
  ['TAKEN@example.com', undefined, 'This e-mail already in use'],
  ['taken', undefined, 'Please enter valid e-mail\nThis e-mail already in use'],
  ['taken', 'taken', ''],
  ['Taken@example.com', 'taken@example.com', ''],
])('judges the e-mail %j of a guest who had %j', (email, had, error) => {
  const isInUse = (text: string) => ['taken', 'taken@example.com'].includes(text.toLowerCase())
  const stored = had === undefined ? undefined : { ...valuesOf(), email: had }
  expect(checkGuest({ ...valuesOf(), email }, isInUse, stored).email).toBe(error)
})

describe('adding a guest', () => {
  it('marks every wrong field, goes to the first, and takes a mark away with the next change', async () => {
    const { sent } = await openGuestList('/add', { parties: [] })
    await fill({ 'fname-1': '  ', email: 'ada@' })
    await press('Save')
    // The three are the first name, blank after trimming, the untouched last name, and the
    // unfinished e-mail.
    expect(document.querySelectorAll('[aria-invalid]')).toHaveLength(3)
    expect(document.activeElement).toBe(byId('fname-1'))

    await userEvent.type(byId('email'), 'x')
    await press('Add New Guest to Party')
    // Typing took away the mark of the e-mail, and the new, still empty member gets none before
    // the next "Save". The two names remain.
    expect(document.querySelectorAll('[aria-invalid]')).toHaveLength(2)
    expect(sent('add-new')).toEqual([])
  })

  it('sends a party as it stands after a member was removed, with the tip at four', async () => {
    const { sent } = await openGuestList('/add', { parties: [] })
    await fill({ 'fname-1': 'Ada', 'lname-1': 'Reed' })
    await press('Add New Guest to Party')
    await press('Add New Guest to Party')
    await fill({ fname0: 'Bo', fname1: 'Cy', lname1: 'Reed' })
    // Ada and two members make three, so the tip must wait for the third member, the fourth
    // person.
    expect(screen.queryByText(TIP)).toBeNull()
    await press('Add New Guest to Party')
    screen.getByText(TIP)
    await userEvent.keyboard('{Escape}')
    // This marks the third member as unnamed, which leaves the name out of the checks and disables
    // its fields.
    await userEvent.click(byId('party-new2'))
    await userEvent.click(screen.getAllByText('Remove Guest')[0]!)
    // Ids follow the position: with Bo gone, Cy moves from "fname1" to "fname0", and the unnamed
    // member from 2 to 1 with its fields still disabled.
    expect([byId('fname0').value, byId('fname1').disabled]).toEqual(['Cy', true])

    await press('Save')
    await screen.findByText('PARTY OF 3')
    screen.getByText('Guest saved')
    expect(sent('add-new')).toMatchObject([
      {
        fname: 'Ada',
        country_code: 'US',
        email: '',
        group_id: null,
        more_guests: [
          { fname: 'Cy', name_unknown: false },
          { fname: '', name_unknown: true },
        ],
      },
    ])
  })

  it('keeps what was typed when saving fails, and asks before it is lost', async () => {
    // The answer "no" to the question must keep the form open with its text.
    const ask = vi.fn(() => false)
    vi.stubGlobal('confirm', ask)
    await openGuestList('/add', { parties: [], answer: refusing('add-new') })
    await fill({ 'fname-1': 'Ada', 'lname-1': 'Reed' })
    await press('Save')
    await screen.findByText('Saving failed')
    await press('Cancel')
    expect(ask).toHaveBeenCalledOnce()
    expect(byId('fname-1').value).toBe('Ada')
  })

  it('says that the partner has added the address meanwhile, but takes the guest’s own for saved', async () => {
    const { guests, sent, connection } = await openGuestList('/add', {
      parties: [['Bo Reed']],
      answer({ url }) {
        // Loads fail only from the moment the guest is sent. The list can still be loaded before
        // that, but not afterwards to confirm the result.
        if (url.endsWith('/add-new')) connection.losesLoads = true
        return undefined
      },
    })
    await fill({ 'fname-1': 'Ada', 'lname-1': 'Reed', email: 'ada@example.com' })
    // The address is set directly in the service, so the open form knows nothing of it until
    // "Save".
    guests.groups[0]!.guests[0]!.email = 'ada@example.com'
    await press('Save')
    await screen.findByText('This e-mail already in use')
    expect(sent('add-new')).toEqual([])

    await fill({ email: 'ada.reed@example.com' })
    // The guest reaches the service, but the answer is lost, so the screen can report neither
    // success nor failure.
    connection.losesChanges = true
    await press('Save')
    await screen.findByText(/could not confirm/)
    Object.assign(connection, { losesChanges: false, losesLoads: false })
    await press('Save')
    await screen.findByText('Guest saved')
    // Two parties and a single "add-new" show that the last "Save" found Ada already stored. Had
    // it sent her again, she would be on the list twice; had it judged her address as a
    // stranger's, it would have been refused.
    expect([guests.groups.length, sent('add-new').length]).toEqual([2, 1])
  })

  it('stays where the couple has gone when the save ends later', async () => {
    vi.stubGlobal('confirm', () => true)
    // The empty function is replaced when the request arrives.
    let release = () => {}
    const { router } = await openGuestList('/add', {
      parties: [],
      answer: ({ url }) =>
        url.endsWith('/add-new')
          ? new Promise((resolve) => (release = () => resolve(Response.json({ data: {} }))))
          : undefined,
    })
    await fill({ 'fname-1': 'Ada', 'lname-1': 'Reed' })
    await press('Save')
    expect(byId('fname-1').closest('fieldset')?.disabled).toBe(true)
    await router.push('/guest/guest-list/add/many')
    await screen.findByText('Save to Import')
    // The spy starts after the test's own navigation, so that it sees only what the late save
    // would do.
    const push = vi.spyOn(router, 'push')
    release()
    // Without this wait the check would pass before the form had dealt with the answer.
    await untilQuiet()
    expect(push).not.toHaveBeenCalled()
  })

  it('adapts the state to the country', async () => {
    await openGuestList('/add', { parties: [] })
    await screen.findByText('Oregon')
    await userEvent.selectOptions(field('State'), 'Oregon')
    await userEvent.selectOptions(field('Country'), 'CA')
    // Canada has states of its own, so the field stays open but loses "Oregon". For Portugal below
    // there are none to choose, and the field is disabled.
    expect([field('State').value, field('State').disabled]).toEqual(['', false])
    await userEvent.selectOptions(field('Country'), 'PT')
    expect(field('State').disabled).toBe(true)
  })
})

describe('editing a guest', () => {
  const ada = {
    name: 'Ada Reed',
    address1: '1 Mill Road',
    city: 'Bath',
    state: 'Somerset',
    country_code: 'GB',
  }

  it('sends nothing while nothing has changed, and lets what was missing stay missing', async () => {
    const { sent } = await openGuestList('/view/1', { parties: [[{ name: 'Ada', title: 'Prof.' }]] })
    // The spaces are trimmed before comparing, so this counts as no change. The missing last name
    // is accepted because it was missing before.
    await fill({ 'fname-1': ' Ada ' })
    await press('Save')
    expect(sent('update-guest')).toEqual([])
    expect([field('Country').value, field('Title').value]).toEqual(['', 'Prof.'])

    await press('Wedding Party')
    await press('Save')
    await screen.findByText('Guest saved')
    screen.getByText('Saved')
    // Fields nobody touched go back as the server sent them, null included. withEdits falls back
    // to the stored value only for null or undefined, so an empty string among the edits would
    // overwrite the null.
    expect(sent('update-guest')).toMatchObject([
      {
        guest_id: 1,
        is_main_guest: false,
        main_fname: 'Ada',
        main_lname: null,
        country_code: null,
        is_wedding_party: true,
      },
    ])
  })

  it('changes only what was edited', async () => {
    // The record mixes null with free text such as "Kosovo" in the country code. Saving another
    // field must not tidy up any of it.
    const stored = {
      title: 'Prof.',
      phone: '0114 496 0123',
      email: null,
      address1: '1 Mill Road',
      state: 'Bohuslän',
      country_code: 'Kosovo',
      is_wedding_guest: false,
    }
    const { guests } = await openGuestList('/view/1', { parties: [[{ name: 'Ada Reed', ...stored }]] })
    // The service may change its records in place, so the expected state needs a deep copy, in
    // which only the first name is then replaced.
    const before = structuredClone(guests.groups)
    await fill({ 'fname-1': 'Adah' })
    await press('Save')
    await screen.findByText('Guest saved')
    before[0]!.guests[0]!.fname = 'Adah'
    expect(guests.groups).toEqual(before)
  })

  it('says why a guest who has just answered gets no new members, and then saves the rest', async () => {
    const { guests, answers } = await openGuestList('/view/1', { parties: [['Ada Reed']] })
    await screen.findByText('Mailing Address')
    await userEvent.type(field('Phone Number'), '0114 496 0123')
    await press('Add New Guest to Party')
    await fill({ fname0: 'Bo', lname0: 'Reed' })
    // The guest replies after the member has been typed, so the form was still open for members
    // and learns of the lock only on "Save".
    answers([1])
    await press('Save')
    await screen.findByText('Cannot add to the party since it already received an RSVP response.')
    await screen.findByText(/so adding guests is now locked/)
    await press('Save')
    await screen.findByText('Guest saved')
    // The array must match in length too, so Bo was not added, while the phone number was saved by
    // the second "Save".
    expect(guests.groups[0]!.guests).toMatchObject([{ fname: 'Ada', phone: '0114 496 0123' }])
  })

  it('shows the party that the new members have made', async () => {
    const { sent } = await openGuestList('/view/1', { parties: [['Ada Reed']] })
    await press('Add New Guest to Party')
    await press('Add New Guest to Party')
    await fill({ fname0: 'Bo ', lname0: 'Reed', fname1: 'Cy', lname1: 'Reed' })
    await press('Save')
    await screen.findByText('Bo Reed + 1 others')
    await fill({ 'fname-1': 'Adah' })
    await press('Save')
    // After the first save the members belong to the stored party, so the second request must list
    // none, or Bo and Cy would be added twice. Ada now heads a party and is sent as its main
    // guest.
    await waitFor(() =>
      expect(sent('update-guest')[1]).toMatchObject({ is_main_guest: true, more_guests: [] }),
    )
  })

  // The stored state may be a code or a name. Either must select the same option once the
  // country's list of states appears.
  it.each(['OR', 'Oregon'])('keeps the state %s when its country is chosen', async (state) => {
    await openGuestList('/view/1', { parties: [[{ name: 'Ada Reed', state }]] })
    await screen.findByText('United States')
    await userEvent.selectOptions(field('Country'), 'US')
    expect(field('State').value).toBe('Oregon')
  })

  it('copies the main contact’s address, and clears it again', async () => {
    // Guest 2 is Bo, and Ada, first in the party, is the main contact whose address is offered.
    await openGuestList('/view/2', { parties: [[ada, 'Bo Reed']] })
    const address = () => ['Country', 'Address 1', 'State'].map((label) => field(label).value)
    await press('Same address as Ada Reed')
    expect(address()).toEqual(['GB', '1 Mill Road', 'Somerset'])
    // While the address is copied, its fields cannot be edited separately.
    expect(field('City').closest('fieldset')?.disabled).toBe(true)
    await press('Same address as Ada Reed')
    expect(address()).toEqual(['', '', ''])
  })

  it('has no address to copy from a main contact without one', async () => {
    await openGuestList('/view/2', { parties: [['Ada', 'Bo Reed']] })
    await screen.findByText('No Address Available')
    // This main contact has only a first name, and the label then reads "Unknown Name".
    expect(field('Same address as Unknown Name').disabled).toBe(true)
  })

  it('accepts no new members once the guest has responded; Cancel leaves without asking', async () => {
    const { arrivesAt } = await openGuestList('/view/1', { parties: [['Ada Reed']], answered: [1] })
    await screen.findByText(/so adding guests is now locked/)
    expect(screen.queryByText('Add New Guest to Party')).toBeNull()
    await fill({ 'fname-1': 'Adah' })
    // Unlike in the test of adding a guest, Cancel leads straight to the list although a name has
    // been changed.
    await press('Cancel')
    await arrivesAt('/guest/guest-list')
  })

  // A failed load and a list that loads without guest 9 must give different messages.
  it.each([
    ['There was an error loading!', refusing('rsvp_contacts')],
    ['This guest is not on your guest list.', undefined],
  ])('says "%s"', async (text, answer) => {
    await openGuestList('/view/9', { parties: [], answer })
    await screen.findByText(text)
  })
})
