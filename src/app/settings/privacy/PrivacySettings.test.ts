import userEvent from '@testing-library/user-event'
import { screen } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { showTile } from '@tests/support/tile'
import PrivacySettings from './PrivacySettings.vue'

const down = () => new Response('', { status: 500 })
const theSwitch = (name: RegExp) => screen.getByRole<HTMLInputElement>('switch', { name })
const button = (name: string) => screen.getByRole<HTMLButtonElement>('button', { name })

it('protects the page only once a password of four characters is saved', async () => {
  const { service, sent } = await showTile(PrivacySettings)
  await userEvent.click(theSwitch(/password/))
  await userEvent.keyboard(' abc ')
  screen.getByText('Password must be at least 4 characters.')
  expect(button('Save').disabled).toBe(true)
  await userEvent.click(button('Cancel'))
  expect([theSwitch(/password/).checked, sent('updatePassword')]).toEqual([false, 0])

  await userEvent.click(theSwitch(/password/))
  await userEvent.keyboard(' abcd {Enter}')
  await screen.findByRole('button', { name: 'Change password' })
  expect([theSwitch(/password/).checked, service.couple.website.password]).toEqual([true, 'abcd'])
})

it('shows the result of the removal, and a failed reload separately', async () => {
  const posts = [down()]
  let isDown = false
  const { service } = await showTile(PrivacySettings, {
    answer: ({ method }) => (method === 'POST' ? posts.shift() : isDown ? down() : undefined),
    change: ({ website }) => (website.password = 'secret'),
  })
  isDown = true
  await userEvent.click(theSwitch(/password/))
  await screen.findByText(/We could not confirm your change/)
  await screen.findByText('There was an error loading!')
  expect(screen.queryByText(/currently required/)).toBeNull()

  await userEvent.click(theSwitch(/password/))
  await screen.findByText('Changes saved')
  await screen.findByText('There was an error loading!')
  expect([theSwitch(/password/).checked, service.couple.website.password]).toEqual([false, null])
})

it('shows the page as hidden when the server has hidden it, even if its answer got lost', async () => {
  const { service } = await showTile(PrivacySettings, {
    answer: (request) =>
      request.method === 'POST'
        ? service.fetch(request).then(() => new Response('', { status: 504 }))
        : undefined,
  })
  await userEvent.click(theSwitch(/search engines/))
  await screen.findByText(/with the direct link/)
  await vi.waitFor(() => expect(theSwitch(/search engines/).checked).toBe(true))
})
