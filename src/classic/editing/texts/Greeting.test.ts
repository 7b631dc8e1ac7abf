import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../shell/app'
import Greeting from './Greeting.vue'

const field = () => screen.getByLabelText<HTMLTextAreaElement>('Greeting')
const saveButton = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Save' })

it('saves no empty greeting, and shows a saved one as the server has stored it', async () => {
  const { service, sent } = openClassicPage()
  render(Greeting)
  await userEvent.clear(field())
  expect(saveButton().disabled).toBe(true)
  await userEvent.type(field(), ' Hello ')
  await userEvent.click(saveButton())
  await screen.findByText('Changes saved')
  expect(sent('/users/registry/greeting')[0]?.body).toBe('greeting=+Hello+')
  expect([field().value, App.userData.txt_greeting, service.couple.detail.aboutcouple]).toEqual([
    'Hello',
    'Hello',
    'Hello',
  ])
})

it.each([[[]], [{}]])('is saved if the server sends the error %j', async (error) => {
  const reply = { message: 'Success', error, data: { greeting: 'Hi!' } }
  openClassicPage('settled', {
    answer: ({ method }) => (method === 'POST' ? Response.json(reply) : undefined),
  })
  render(Greeting)
  await userEvent.type(field(), '!')
  await userEvent.click(saveButton())
  await screen.findByText('Changes saved')
})

it.each([
  [{ message: 'Too rude.', error: null }, 'Too rude.'],
  [{ message: 'Success', error: 'No room.', data: { greeting: 'Hi!' } }, 'No room.'],
  [{ message: 'Success', error: null, data: {} }, 'Your changes were not saved. Please try again.'],
  ['<html>', 'Your changes were not saved. Please try again.'],
])('does not treat %j as saved', async (reply, message) => {
  openClassicPage('settled', {
    answer: ({ method }) => (method === 'POST' ? Response.json(reply) : undefined),
  })
  const stored = App.userData.txt_greeting
  render(Greeting)
  await userEvent.type(field(), '!')
  await userEvent.click(saveButton())
  await screen.findByText(message)
  expect([field().value, App.userData.txt_greeting, saveButton().disabled]).toEqual([
    `${stored}!`,
    stored,
    false,
  ])
})
