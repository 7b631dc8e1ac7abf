import userEvent from '@testing-library/user-event'
import { cleanup, fireEvent, render, screen } from '@testing-library/vue'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { hashFollowed, openClassicPage } from '@tests/support/classicPage'
import { useLocalPlaces } from '@tests/support/localPlaces'
import { untilQuiet } from '@tests/support/localService'
import { App } from '../shell/app'
import { router } from '../shell/navigation/router'
import { getAppData, reloadUserData } from '../shell/start/appData'
import CreateRegistry from './CreateRegistry.vue'
import SetupPayments from './SetupPayments.vue'
import SetupTheme from './theme/SetupTheme.vue'
import WePayText from './WePayText.vue'
import { takeAnswers } from './answers'
import { sendAnswers } from './steps'

const gotoHash = vi.fn<typeof router.gotoHash>()

const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))
const addressField = () => screen.getByLabelText<HTMLInputElement>('Your hashtag and page address')

beforeEach(() => {
  vi.spyOn(window, 'scrollTo').mockReturnValue()
  Element.prototype.scrollIntoView = () => undefined
  gotoHash.mockReset()
  vi.spyOn(router, 'gotoHash').mockImplementation(gotoHash)
})

const passFirstStep = () => void (App.userData.setupData = { ...takeAnswers(), date: '2027-06-12' })

async function answerAnything() {
  await userEvent.selectOptions(screen.getByLabelText('Registry'), 'A registry for anything')
  await fireEvent.update(screen.getByLabelText('When is your wedding?'), '2027-06-12')
}

it('suggests an address, shows a refusal with its words and signs up once', async () => {
  const refusals = [new Response('That address has just been taken.')]
  const { service, sent } = openClassicPage('setup-canada', {
    answer: ({ url }) => (url.includes('/SendInfo/signup') ? refusals.shift() : undefined),
  })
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

it('continues with the second step although the server sends answers and sample empty', async () => {
  const empty = { setupData: { names1: '', path: null }, sampleRegistry: {}, sampleRegistryItem: 0 }
  const { service, sent } = openClassicPage('setup', {
    async answer(request) {
      if (!request.url.includes('appuserdata')) return undefined
      const reply = (await (await service.fetch(request)).json()) as { appData: typeof App }
      Object.assign(reply.appData.userData, empty)
      return Response.json(reply)
    },
  })
  await getAppData()
  render(CreateRegistry)
  expect(screen.getByLabelText<HTMLInputElement>('Your full name').value).toBe('Nora Lind')
  await fireEvent.update(screen.getByLabelText('When is your wedding?'), '2027-06-12')
  await screen.findByText(/is available/)
  await press('Continue')
  await vi.waitFor(() => expect(sent('/users/setup/registry')).toHaveLength(1))
  expect(gotoHash).toHaveBeenCalledWith('setup/theme')
  cleanup()
  render(SetupTheme)
  screen.getByRole('combobox')
})

it('opens the finished registry if the partner has completed the set-up meanwhile', async () => {
  const reload = vi.spyOn(window.location, 'reload').mockReturnValue()
  const { service, sent } = openClassicPage('setup')
  render(CreateRegistry)
  await fireEvent.update(screen.getByLabelText('When is your wedding?'), '2027-06-12')
  await screen.findByText(/is available/)
  service.couple.classic.needToSetupAccount = false
  await press('Continue')
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce())
  expect(sent('/users/setup/registry')).toEqual([])
})

it('does not reload the page if a late load already shows the sign-up that is still running here', async () => {
  const reload = vi.spyOn(window.location, 'reload').mockReturnValue()
  const { service, sent } = openClassicPage('setup-canada', {
    async answer({ url }) {
      if (!url.includes('/SendInfo/signup')) return
      service.couple.classic.needToSetupAccount = false
      sendAnswers('registry', {})
      await reloadUserData()
      await hashFollowed()
      service.couple.classic.needToSetupAccount = true
    },
  })
  render(CreateRegistry)
  await answerAnything()
  await screen.findByText(/is available/)
  await press('Continue')
  await vi.waitFor(() => expect(gotoHash).toHaveBeenCalledExactlyOnceWith('design'))
  expect(reload).not.toHaveBeenCalled()
  expect(sent('/users/setup/registry')).toEqual([])
})

it('continues after a sign-up whose response got lost', async () => {
  const { connection, sent } = openClassicPage('setup-canada')
  render(CreateRegistry)
  await answerAnything()
  await screen.findByText(/is available/)
  connection.losesChanges = '/SendInfo/signup'
  await press('Continue')
  await vi.waitFor(() => expect(gotoHash).toHaveBeenCalledExactlyOnceWith('design'))
  expect(sent('/SendInfo/signup')).toHaveLength(1)
  expect(App.userData.publishPath).toBe('joseandclaire')
})

it('sends the partner store no password if the response to the sign-up got lost', async () => {
  const { connection, sent } = openClassicPage('setup-target')
  const typed = { names1: 'Mia Berg', names2: 'Leo Lind', path: 'miaandleo' }
  App.userData.setupData = { ...takeAnswers(), ...typed, date: '2027-06-12', signup_pw2: 'Honey-moon1' }
  render(SetupPayments)
  connection.losesChanges = '/SendInfo/signup'
  await press('Continue')
  await vi.waitFor(() => expect(gotoHash).toHaveBeenCalledExactlyOnceWith('setup/claimed'))
  const [saved] = sent('/users/setup/save')
  expect(saved?.body).toContain('Berg')
  expect(saved?.body).not.toContain('Honey-moon1')
})

it.each([
  ['fails', false],
  ['fails while nothing can be loaded', true],
])(
  'asks to try again if the sign-up %s, although an earlier step has stored the page address',
  async (_, isDown) => {
    let fails = true
    const { service, sent, connection } = openClassicPage('setup-canada', {
      answer({ url }) {
        if (!fails || !url.includes('/SendInfo/signup')) return undefined
        connection.losesLoads = isDown
        return new Response('', { status: 503 })
      },
    })
    service.couple.user.path = App.userData.publishPath = 'joseandclaire'
    render(CreateRegistry)
    await answerAnything()
    await press('Continue')
    await screen.findByText('Sorry, there was an error. Please try again.')
    fails = connection.losesLoads = false
    await press('Continue')
    await vi.waitFor(() => expect(gotoHash).toHaveBeenCalledExactlyOnceWith('design'))
    expect(sent('/SendInfo/signup')).toHaveLength(2)
  },
)

it('continues if the server has completed the set-up, although nothing could be loaded for a while', async () => {
  const { service, sent, connection } = openClassicPage('setup-canada', {
    async answer(request) {
      if (!request.url.includes('/SendInfo/signup')) return undefined
      await service.fetch(request)
      service.couple.classic.needToSetupAccount = false
      connection.losesLoads = true
      return new Response('', { status: 504 })
    },
  })
  service.couple.user.path = App.userData.publishPath = 'joseandclaire'
  render(CreateRegistry)
  await answerAnything()
  await press('Continue')
  await screen.findByText('Sorry, there was an error. Please try again.')
  connection.losesLoads = false
  window.dispatchEvent(new Event('online'))
  await vi.waitFor(() => expect(gotoHash).toHaveBeenCalledExactlyOnceWith('design'))
  expect(sent('/SendInfo/signup')).toHaveLength(1)
})

it('counts only the answer about the current address, and Continue waits for it', async () => {
  const verdicts = new Map<string, (answer: Response) => void>()
  const answer = async (request: Request): Promise<Response> => {
    if (!request.url.includes('testpublish')) return undefined as never
    const address = new URLSearchParams(await request.clone().text()).get('txt_publishurl') ?? ''
    return new Promise((resolve) => verdicts.set(address, resolve))
  }
  const { sent } = openClassicPage('setup-canada', { answer })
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
  await untilQuiet()
  expect(screen.queryByText('Free')).toBeNull()

  await fireEvent.update(addressField(), '')
  await press('Continue')
  await vi.waitFor(() => expect(sent('/SendInfo/signup')).toHaveLength(1))
})

it('a failed check shows an error and does not block the couple', async () => {
  const { sent } = openClassicPage('setup-canada', {
    answer: ({ url }) => (url.includes('testpublish') ? new Response('', { status: 500 }) : undefined),
  })
  render(CreateRegistry)
  await answerAnything()
  await fireEvent.update(addressField(), 'our-wedding')
  await screen.findByText(/did not work/)
  await press('Continue')
  await vi.waitFor(() => expect(sent('/SendInfo/signup')).toHaveLength(1))
})

it('clears placeholder names and focuses the first invalid field', async () => {
  openClassicPage('setup-target')
  render(CreateRegistry)
  const name = screen.getByLabelText<HTMLInputElement>('Your full name')
  expect(name.value).toBe('')
  await fireEvent.update(name, 'wishvale user ')
  expect(name.value).toBe('')
  await press('Continue')
  await vi.waitFor(() => expect(document.activeElement).toBe(name))
  expect(screen.getByRole('alert').textContent).toContain('your first and last name')
})

it('the second step waits for the destination and keeps it for the next one', async () => {
  useLocalPlaces()
  const { sent } = openClassicPage('setup')
  passFirstStep()
  render(SetupTheme)
  const destination = screen.getByRole('combobox')
  await userEvent.type(destination, 'Paris, France')
  await userEvent.click(screen.getByLabelText('Food & Wine'))
  await press('Continue')
  await vi.waitFor(() => expect(gotoHash).toHaveBeenCalledWith('setup/payments'))
  expect(App.userData.setupData).toMatchObject({ theme: 3, trip: 27, destination: { country: 'FR' } })
  expect(sent('/users/setup/destination')).toHaveLength(1)
})

it('the second step stays open when a place is picked right after Continue', async () => {
  useLocalPlaces()
  openClassicPage('setup')
  passFirstStep()
  render(SetupTheme)
  await userEvent.type(screen.getByRole('combobox'), 'Paris')
  const place = (await screen.findAllByRole('option'))[0]!
  // The list closes a moment after Continue, which is shorter than two clicks on a busy machine.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  const { click } = userEvent.setup({ delay: null })
  await click(screen.getByRole('button', { name: 'Continue' }))
  await click(place)
  vi.useRealTimers()
  await vi.waitFor(() => expect(App.userData.setupData?.destination?.country).toBe('FR'))
  expect(gotoHash).not.toHaveBeenCalled()
  await press('Continue')
  await vi.waitFor(() => expect(gotoHash).toHaveBeenCalledWith('setup/payments'))
})

it('the second step takes "not sure yet", but no unknown place', async () => {
  useLocalPlaces()
  openClassicPage('setup')
  App.levelData = { ...App.levelData, presets: [] }
  passFirstStep()
  render(SetupTheme)
  await userEvent.type(screen.getByRole('combobox'), 'Atlantis')
  await press('Continue')
  await screen.findByRole('alert')
  expect(gotoHash).not.toHaveBeenCalled()
  await userEvent.click(screen.getByLabelText('We’re not sure yet'))
  expect(screen.queryByRole('alert')).toBeNull()
  await press('Continue')
  await vi.waitFor(() => expect(gotoHash).toHaveBeenCalledWith('setup/payments'))
  expect(App.userData.setupData?.trip).toBe(23)
})

it('keeps the answers of every step over Back and Forward', async () => {
  openClassicPage('setup')
  passFirstStep()
  render(SetupTheme)
  await userEvent.click(screen.getByLabelText('Food & Wine'))
  await userEvent.type(screen.getByRole('combobox'), 'Atlan')
  cleanup()
  render(CreateRegistry)
  await fireEvent.update(screen.getByLabelText('When is your wedding?'), '2028-01-08')
  cleanup()
  render(SetupTheme)
  await screen.findByDisplayValue('Atlan')
  expect(App.userData.setupData).toMatchObject({ date: '2028-01-08', theme: 3 })
})

it('sends one sign-up, whichever step the couple moves to while it waits', async () => {
  let letPass: () => void = () => undefined
  const held = new Promise<never>((resolve) => (letPass = resolve as () => void))
  const { sent } = openClassicPage('setup', {
    answer: ({ url }) => (url.includes('/SendInfo/signup') ? held : undefined),
  })
  passFirstStep()
  for (let visits = 0; visits < 2; visits++) {
    cleanup()
    render(SetupPayments)
    await press('Continue')
  }
  letPass()
  await vi.waitFor(() => expect(gotoHash).toHaveBeenCalledExactlyOnceWith('setup/giftcards'))
  expect(sent('/SendInfo/signup')).toHaveLength(1)
})

it.each([
  ['USD', 'US', '2.8% + $0.30 / transaction'],
  ['CAD', 'CA', '2.9% + $0.30 / transaction'],
])('names the fees for payments in %s', (currency, country, rate) => {
  openClassicPage('setup')
  App.userData.geo.country = country
  const { container } = render(WePayText, { props: { currency } })
  expect(container.textContent).toContain('enrolled in our low-fee online payment processing.')
  expect(screen.getByTitle(rate).textContent).toBe('low-fee')
})
