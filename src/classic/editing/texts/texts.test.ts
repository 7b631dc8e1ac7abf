import userEvent from '@testing-library/user-event'
import { fireEvent, render, screen } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { contactPersonOf } from '@service/records/facts'
import { sectionOf } from '@service/records/website'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../shell/app'
import AdditionalInfo from './AdditionalInfo.vue'
import ContactPerson from './ContactPerson.vue'

const set = (label: string, value: string, row = 0) =>
  fireEvent.update(screen.getAllByLabelText(label)[row]!, value)
const saveButton = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Save' })

it.each([
  ['Tom', 'tom@example.com', '', true],
  ['Tom', '', '+1 (831) 555-0142', true],
  ['Tom', ' ', '', false],
  ['  ', 'tom@example.com', '', false],
])('needs a name and a way to reach it: %j, %j, %j', async (name, email, phone, isEnough) => {
  const { service } = openClassicPage()
  render(ContactPerson)
  await set('Name', name)
  await set('E-mail', email)
  await set('Phone', phone)
  expect(saveButton().disabled).toBe(!isEnough)
  if (!isEnough) return
  await userEvent.click(saveButton())
  await screen.findByText('Changes saved')
  expect(contactPersonOf(service.couple)).toEqual({ name, email: email || null, phone: phone || null })
  expect(sectionOf(service.couple.website, 'CONTACT_US').module_data).toMatchObject({
    username: name,
    use_email: email !== '',
    use_phone: phone !== '',
  })
})

it('sends no address or number that cannot be right', async () => {
  const { sent } = openClassicPage()
  render(ContactPerson)
  await set('E-mail', 'tom@example')
  await set('Phone', '12')
  await userEvent.click(saveButton())
  screen.getByText('Please enter a valid e-mail address.')
  screen.getByText('Please enter a valid phone number.')
  expect(sent('/contact')).toEqual([])
})

it('takes a number as phones copy it from their contacts', async () => {
  const { service } = openClassicPage()
  render(ContactPerson)
  await set('Phone', '\u202D+1 (831)\u00A0555\u20110142\u202C')
  await userEvent.click(saveButton())
  await screen.findByText('Changes saved')
  expect(contactPersonOf(service.couple)?.phone).toBe('+1 (831) 555-0142')
})

it('saves more information, and keeps what only the website says beside a link', async () => {
  const { service } = openClassicPage()
  render(AdditionalInfo)
  await set('Name', 'Map', 2)
  expect(saveButton().disabled).toBe(true)
  await set('Web address', 'map.example', 2)
  await set('What your guests should know', ` ${'a'.repeat(5001)}`)
  expect(saveButton().disabled).toBe(true)
  await set('What your guests should know', ` ${'a'.repeat(5000)}`)
  await userEvent.click(saveButton())
  await screen.findByText('Changes saved')
  expect(sectionOf(service.couple.website, 'GUEST_RESOURCES').module_data).toMatchObject({
    title: 'Good to know',
    body: 'a'.repeat(5000),
    link: [
      { link_name: 'Book the shuttle', description: 'From the station to the chapel.' },
      { link_name: 'Map', url: 'map.example', description: '' },
    ],
  })
  expect(App.userData.additional_info_name2).toBe('Map')
})

it.each([
  ['No links, please.', 'No links, please.'],
  ['', 'Sorry, that did not work. Please try again.'],
])('shows the error message of the plain text response %j', async (reply, message) => {
  openClassicPage('settled', {
    answer: ({ method }) => (method === 'POST' ? new Response(reply) : undefined),
  })
  render(AdditionalInfo)
  await set('What your guests should know', 'Bring a hat.')
  await userEvent.click(saveButton())
  await screen.findByText(message)
  expect(App.userData.txt_wedding_additional_info).toMatch(/^Parking/)
})
