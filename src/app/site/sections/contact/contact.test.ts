/*
 * Checks the website's contact section from both sides: the sentence guests read, and the form in
 * which the couple edits the contact person. The form combines the section's own data with an
 * e-mail address that is loaded by a separate request, so most tests wait for that address before
 * they type. They then compare what was sent or stored with what was typed, to show that untouched
 * fields stay as they were.
 */
import { screen, waitFor } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { contactPersonOf } from '@service/records/facts'
import { sectionOf } from '@service/records/website'
import { untilQuiet } from '@tests/support/localService'
import { recordChanges } from '@tests/support/recordChanges'
import { edit, press, section, showWebsite, type } from '@tests/support/areas/website'

/**
 * The sentence is split by links and line breaks, so white space is collapsed; without a sentence
 * the result is undefined.
 */
const sentence = () => section('CONTACT_US').queryByText(/ via/)?.textContent?.replace(/\s+/g, ' ').trim()

it.each([
  [true, true, 'Contact Nina via email or phone at 555 0142.'],
  [true, false, 'Contact Nina via email.'],
  [false, true, 'Contact Nina via phone at 555 0142.'],
  [false, false, undefined],
])('tells guests what is offered (e-mail %s, phone %s)', async (use_email, use_phone, said) => {
  const contact = { username: 'Nina', phone: '555 0142', use_email, use_phone }
  await showWebsite({
    as: 'guest',
    // Guests see module_data, while the editor works on draft_module_data, which the later tests
    // change.
    change: ({ website }) => (sectionOf(website, 'CONTACT_US').module_data = contact),
  })
  expect(sentence()).toBe(said)
  // Searching the HTML instead of the text also covers attributes such as a mailto link.
  expect(document.body.innerHTML).not.toContain('nina@')
})

it('takes an address that loads while another is typed for no change of the partner’s', async () => {
  // The promise's callback runs at once, so arrive is the real resolver before the first request
  // comes in.
  let arrive = () => {}
  const arrived = new Promise<void>((resolve) => (arrive = resolve))
  const { service } = await showWebsite({
    // The request for the address is held until arrive is called; the undefined then leaves the
    // answer to the local service.
    answer: ({ url, method }) =>
      url.includes('/assistant') && method === 'GET' ? arrived.then(() => undefined) : undefined,
  })
  await edit('CONTACT_US')
  await type('Email', 'tom@example.com')
  arrive()
  await untilQuiet()
  await press('Save')
  await screen.findByText('Contact Us changes saved')
  // The late address neither replaced the typed one nor stopped the save as a conflict.
  expect(contactPersonOf(service.couple)?.email).toBe('tom@example.com')
})

it('saves the contact person, and links to the server’s form in place of the address', async () => {
  const { service, sent } = await showWebsite()
  await edit('CONTACT_US')
  // Typing before the address has loaded would test the case above instead.
  await screen.findByDisplayValue('nina@example.com')
  await type('Email', 'tom@')
  await press('Save')
  screen.getByText('Please enter your email')
  await type('Email', 'tom@example.com')
  await type('Name', 'Tom')
  await type('Phone', '+18315550142')
  await press('Save')
  await screen.findByText('Contact Us changes saved')
  // A single request: the save with the incomplete "tom@" sent nothing. The number is sent with
  // spaces, as the field formats it.
  expect(sent('/update-assistance')).toEqual([
    { username: 'Tom', emailAddress: 'tom@example.com', phoneNumber: '+1 831 555 0142' },
  ])
  expect(sentence()).toBe('Contact Tom via email or phone at +1 831 555 0142.')
  const mailForm = section('CONTACT_US').getByRole('link', { name: 'email' }).getAttribute('href')
  // Guests write through a form on the server, so the page never has to contain the address.
  expect(mailForm).toContain(`/email/contact/site/${service.couple.website.site.id}`)
})

// The field adds +44 and drops the leading 0, and text without digits leaves just the +44. This is
// for display only: saving another field must not write it over the stored number.
it.each([
  ['0114 496 0123', '+44 114 496 0123'],
  ['020 7946 0018', '+44 20 7946 0018'],
  ['ask at the inn', '+44'],
])('shows %s with the couple’s country, and saves it as it was', async (phone, shown) => {
  const { sent } = await showWebsite({
    couple: 'pounds',
    change: ({ website }) =>
      Object.assign(sectionOf(website, 'CONTACT_US').draft_module_data!, { use_phone: true, phone }),
  })
  await edit('CONTACT_US')
  await screen.findByDisplayValue('nina@example.com')
  await waitFor(() => expect(screen.getByLabelText('Phone')).toHaveProperty('value', shown))
  await type('Name', 'Tom')
  await press('Save')
  await screen.findByText('Contact Us changes saved')
  expect(sent('/update-assistance')).toMatchObject([{ username: 'Tom', phoneNumber: phone }])
})

it.each([{ phone: null }, { phone: '0114 496 0123' }])(
  'keeps a hidden phone number hidden: %o',
  async (stored) => {
    const { service } = await showWebsite({
      change: ({ website }) => Object.assign(sectionOf(website, 'CONTACT_US').draft_module_data!, stored),
    })
    // Recording has to start before the editor opens, so that a change made merely by opening it
    // would be noticed.
    const changes = recordChanges(service.couple)
    await edit('CONTACT_US')
    await screen.findByDisplayValue('nina@example.com')
    await type('Name', 'Tom')
    await press('Save')
    await screen.findByText('Contact Us changes saved')
    // Paths in the published data are left out; the dot before module_data keeps those in
    // draft_module_data. Only the name may differ, so the number was neither rewritten nor made
    // visible.
    expect(changes().filter((path) => !path.includes('.module_data.'))).toEqual([
      'website.modules.CONTACT_US.draft_module_data.username',
    ])
  },
)
