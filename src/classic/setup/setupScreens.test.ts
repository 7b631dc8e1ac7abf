import userEvent from '@testing-library/user-event'
import { fireEvent, render, screen } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { classicAppData } from '@service/records/classic'
import type { CoupleKind } from '@service/records/profile'
import { useLocalService } from '@tests/localService'
import { App } from '../shell/app'
import { frame } from '../shell/frame/frame'
import { classicApiClient, formClient } from '../shell/requests/clients'
import { router } from '../shell/navigation/router'
import CreateRegistry from './CreateRegistry.vue'
import SetupTheme from './SetupTheme.vue'
import { takeAnswers } from './answers'

type Answer = (request: Request) => Response | Promise<Response> | undefined

const gotoHash = vi.fn<typeof router.gotoHash>()

function signIn(kind: CoupleKind, answer?: Answer) {
  const { service, requests } = useLocalService(formClient, answer)
  useLocalService(classicApiClient)
  service.reset({ couple: kind })
  Object.assign(App, classicAppData(service.couple, ''), { isApp: true })
  const sent = (path: string) => requests.filter((request) => request.path.includes(path))
  return { service, sent }
}

const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))
const addressField = () => screen.getByLabelText<HTMLInputElement>('Your hashtag and page address')

beforeEach(() => {
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(window, 'scrollTo').mockReturnValue()
  Element.prototype.scrollIntoView = () => undefined
  gotoHash.mockReset()
  vi.spyOn(router, 'gotoHash').mockImplementation(gotoHash)
  frame.activeComponent = undefined
})

async function answerAnything() {
  await userEvent.selectOptions(screen.getByLabelText('Registry'), 'A registry for anything')
  await fireEvent.update(screen.getByLabelText('When is your wedding?'), '2027-06-12')
}

it('suggests an address, shows a refusal with its words and signs up once', async () => {
  const refusals = [new Response('That address has just been taken.')]
  const { service, sent } = signIn('setup-canada', ({ url }) =>
    url.includes('/SendInfo/signup') ? refusals.shift() : undefined,
  )
  render(CreateRegistry)
  await answerAnything()
  await vi.waitFor(() => expect(addressField().value).toBe('joseandclaire'))
  await screen.findByText(/is available/)

  await press('Continue')
  expect(await screen.findByText('That address has just been taken.')).toBeTruthy()
  expect(screen.getByLabelText<HTMLInputElement>('Your full name').value).toBe('José Álvarez')
  expect(App.userData.needToSetupAccount).toBe(true)

  await Promise.all([press('Continue'), press('Continue')])
  await vi.waitFor(() => expect(gotoHash).toHaveBeenCalledExactlyOnceWith('design'))
  await press('Continue')
  expect(sent('/SendInfo/signup')).toHaveLength(2)
  expect(App.userData).toMatchObject({ publishPath: 'joseandclaire', needToSetupAccount: false })
  expect(service.couple.detail.date).toBe('2027-06-12')
})

it('counts only the answer about the current address, and Continue waits for it', async () => {
  const verdicts = new Map<string, (answer: Response) => void>()
  const { sent } = signIn('setup-canada', async (request) => {
    if (!request.url.includes('testpublish')) return undefined as never
    const address = new URLSearchParams(await request.clone().text()).get('txt_publishurl') ?? ''
    return new Promise((resolve) => verdicts.set(address, resolve))
  })
  render(CreateRegistry)
  await answerAnything()
  await fireEvent.update(addressField(), 'first-one')
  await vi.waitFor(() => expect(verdicts.has('first-one')).toBe(true))
  await fireEvent.update(addressField(), 'second-one')
  await press('Continue')
  await vi.waitFor(() => expect(verdicts.has('second-one')).toBe(true))
  expect(sent('/SendInfo/signup')).toHaveLength(0)

  verdicts.get('second-one')?.(Response.json({ status: 'error', message: 'Taken <b>already</b>' }))
  await screen.findByText(/this address cannot be used/)
  verdicts.get('first-one')?.(Response.json({ status: 'success', message: 'Free' }))
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(screen.queryByText('Free')).toBeNull()

  await fireEvent.update(addressField(), '')
  await press('Continue')
  await vi.waitFor(() => expect(sent('/SendInfo/signup')).toHaveLength(1))
})

it('a check that fails says so and does not hold the couple back', async () => {
  const { sent } = signIn('setup-canada', ({ url }) =>
    url.includes('testpublish') ? new Response('', { status: 500 }) : undefined,
  )
  render(CreateRegistry)
  await answerAnything()
  await fireEvent.update(addressField(), 'our-wedding')
  await screen.findByText(/did not work/)
  await press('Continue')
  await vi.waitFor(() => expect(sent('/SendInfo/signup')).toHaveLength(1))
})

it('empties made-up names and names the first field that is wrong', async () => {
  signIn('setup-target')
  render(CreateRegistry)
  const name = screen.getByLabelText<HTMLInputElement>('Your full name')
  expect(name.value).toBe('')
  await press('Continue')
  await vi.waitFor(() => expect(document.activeElement).toBe(name))
  expect(screen.getByRole('alert').textContent).toContain('your first and last name')
})

it('the second step waits for the destination and keeps it for the next one', async () => {
  const { sent } = signIn('setup')
  App.userData.setupData = takeAnswers()
  render(SetupTheme)
  const destination = screen.getByRole('combobox')
  await userEvent.type(destination, 'Paris, France')
  await userEvent.click(screen.getByLabelText('Food & Wine'))
  await press('Continue')
  await vi.waitFor(() => expect(gotoHash).toHaveBeenCalledWith('setup/payments'))
  expect(App.userData.setupData).toMatchObject({ theme: 3, trip: 27, destination: { country: 'FR' } })
  expect(sent('/users/setup/destination')).toHaveLength(1)
})

it('the second step takes "not sure yet", but no unknown place', async () => {
  signIn('setup')
  App.levelData = { presets: [] }
  App.userData.setupData = takeAnswers()
  render(SetupTheme)
  await userEvent.type(screen.getByRole('combobox'), 'Atlantis')
  await press('Continue')
  await screen.findByRole('alert')
  expect(gotoHash).not.toHaveBeenCalled()
  await userEvent.click(screen.getByLabelText('We’re not sure yet'))
  await press('Continue')
  await vi.waitFor(() => expect(gotoHash).toHaveBeenCalledWith('setup/payments'))
  expect(App.userData.setupData.trip).toBe(23)
})
