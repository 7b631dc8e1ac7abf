import userEvent from '@testing-library/user-event'
import { screen } from '@testing-library/vue'
import { expect, it, onTestFinished, vi } from 'vitest'
import { changePhone, setUpTwoFactor } from '@service/records/twoFactor'
import { untilQuiet } from '@tests/support/localService'
import { pasteCode } from '@tests/support/oneTimeCode'
import { showTile } from '@tests/support/tile'
import { useUserStore } from '../../store/user'
import { checkContact, contactChange, contactForm, needsStepUp } from './contactForm'
import ContactInformation from './ContactInformation.vue'

const CHANGE = '/users/settings/contact-info'
const onFile = { email: null, phone: '8315550142', country_code: '1', can_receive_sms: true }
const saved = contactForm(onFile, 'ana@example.com')

const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label)
const saveButton = () => screen.getByRole<HTMLButtonElement>('button', { name: 'SAVE' })
const changes = (requests: { path: string }[]) => requests.filter(({ path }) => path === CHANGE).length

it.each([
  ['', '', []],
  ['Abcdefg1', 'Abcdefg1', ['password']],
  ['Abcdefg1é', 'Abcdefg1é', []],
  ['  Abcd1!  ', '  Abcd1!  ', ['password']],
  ['Abcdefg1! ', 'Abcdefg1!', ['confirmation']],
  ['Abcdefg1!', '', []],
  ['a', 'b', ['password', 'confirmation']],
])('the password %j, repeated as %j, is wrong in %j', (password, confirmation, wrong) => {
  const errors = Object.entries(checkContact({ ...saved, password, confirmation }))
  expect(errors.filter(([, error]) => error).map(([name]) => name)).toEqual(wrong)
})

it.each([
  ['+18315550142', '1', '1', '8315550142'],
  ['+18315550142', '', '1', '8315550142'],
  ['+4155550142', '1', '1', '4155550142'],
  ['9123456789', '91', '91', '9123456789'],
  ['0114 496 0123', '44', '44', '01144960123'],
  ['0114 496 0123', null, '44', '01144960123'],
  ['+4512345678', null, '45', '12345678'],
  ['6331234', '1684', '1684', '6331234'],
])('sends the stored phone %j with the code %j back whole', (phone, country_code, dialCode, national) => {
  const stored = { ...onFile, phone, country_code }
  expect(contactChange(contactForm(stored, 'ana@example.com', 'GB'), {}, stored)).toEqual({
    personal_email: 'ana@example.com',
    personal_phone: national,
    personal_phone_country_code: dialCode,
    personal_phone_can_receive_sms: '1',
  })
})

it('changes nothing but the edited fields of a couple with a number in national form', async () => {
  const { service } = await showTile(ContactInformation, {
    couple: 'pounds',
    change({ user, settings }) {
      user.mfa_method = null
      Object.assign(settings.phone, { phone_number: '01144960123', country_code: '44' })
    },
  })
  expect(field('Phone').value).toBe('+44 114 496 0123')
  const before = structuredClone(service.couple.settings)
  await userEvent.type(field('Email Addresses'), '.uk{Enter}')
  await screen.findByText('Changes saved')
  expect(service.couple.account.email).toMatch(/\.uk$/)
  expect(service.couple.settings).toEqual(before)
})

it('asks for the code for everything but a first e-mail address', () => {
  const edits = [
    { email: 'b@example.com' },
    { password: 'x' },
    { fullPhone: '+1 2' },
    { canReceiveSms: false },
  ]
  expect(edits.filter((edit) => !needsStepUp({ ...saved, ...edit }, saved))).toEqual([])
  expect(needsStepUp(saved, { ...saved, email: '' })).toBe(false)
})

it('sends a change only after the code is accepted, and keeps it in the form when the dialog is closed', async () => {
  const { service, requests } = await showTile(ContactInformation, {
    change: ({ user }) => (user.mfa_method = 'EMAIL'),
  })
  expect(saveButton().disabled).toBe(true)
  await userEvent.type(field('Password (case sensitive)'), 'Sunset-2027')
  await userEvent.type(field('Confirm Password'), 'Sunset-2027{Enter}')
  await userEvent.click(await screen.findByRole('button', { name: 'Close' }))
  await vi.waitFor(() => expect(saveButton().getAttribute('aria-disabled')).toBe('false'))
  expect([field('Confirm Password').value, changes(requests), screen.queryByRole('alert')]).toEqual([
    'Sunset-2027',
    0,
    null,
  ])

  await userEvent.click(saveButton())
  await pasteCode('123456')
  await screen.findByText('Changes saved')
  expect([service.couple.account.password, changes(requests)]).toEqual(['Sunset-2027', 1])
  await vi.waitFor(() => expect([field('Confirm Password').value, saveButton().disabled]).toEqual(['', true]))
})

it('after an accepted code, sends the next change right after the reload', async () => {
  const { requests } = await showTile(ContactInformation, {
    change: ({ user }) => (user.mfa_method = 'EMAIL'),
  })
  await userEvent.type(field('Phone'), '{Backspace}3{Enter}')
  await pasteCode('123456')
  await vi.waitFor(() => expect(changes(requests)).toBe(1))
  await untilQuiet()
  requests.length = 0
  await userEvent.type(field('Phone'), '{Backspace}4{Enter}')
  await vi.waitFor(() => expect(changes(requests)).toBe(1))
  expect(requests.findIndex(({ method }) => method === 'POST')).toBe(3)
  expect(requests[3]?.path).toBe(CHANGE)
})

it('keeps the phone reachable that gets the sign-in codes', async () => {
  await showTile(ContactInformation, { change: ({ user }) => (user.mfa_method = 'SMS') })
  await userEvent.click(screen.getByRole('switch'))
  screen.getByText('choose another method')
  expect(saveButton().disabled).toBe(true)
  await userEvent.click(screen.getByRole('switch'))
  await userEvent.type(field('Password (case sensitive)'), 'Sunset-2027')
  expect(screen.queryByRole('alert')).toBeNull()
  await userEvent.click(saveButton())
  await screen.findByText('Repeat the new password.')
})

it('says after a save that codes still go to the earlier phone number', async () => {
  await showTile(ContactInformation, {
    change: (couple) => setUpTwoFactor(couple, { method: 'SMS', confirmed: true }),
  })
  screen.getByText(/codes go to a new number only after/)
  await userEvent.clear(field('Phone'))
  await userEvent.type(field('Phone'), '+1 831 555 0199')
  await userEvent.click(saveButton())
  await screen.findByText(/codes still go to your earlier number/)
})

it('still says so after a reload of the page', async () => {
  await showTile(ContactInformation, {
    change(couple) {
      setUpTwoFactor(couple, { method: 'SMS', confirmed: true })
      changePhone(couple, { ...couple.settings.phone, phone_number: '8315550199' })
    },
  })
  await screen.findByText(/codes still go to your earlier number/)
})

it('shows an error and asks for no code when a couple without two-factor sign-in is offline', async () => {
  await showTile(ContactInformation, {
    change: ({ user }) => (user.mfa_method = null),
    answer: ({ method }) => (method === 'POST' ? new Response('', { status: 502 }) : undefined),
  })
  await userEvent.type(field('Phone'), '{Backspace}3{Enter}')
  await screen.findByText('Your changes were not saved. Please try again.')
  expect(screen.queryByRole('dialog')).toBeNull()
})

it('does not send an incomplete phone number, and shows an error response without asking for another code', async () => {
  const { requests } = await showTile(ContactInformation, {
    answer: ({ url }) =>
      url.endsWith(CHANGE) ? Response.json({ message: 'Needs 2FA' }, { status: 403 }) : undefined,
  })
  await userEvent.type(field('Phone'), '{Backspace}{Enter}')
  await screen.findByText('Enter a full phone number.')
  await userEvent.type(field('Phone'), '3{Enter}')
  await screen.findByText('Needs 2FA')
  expect([changes(requests), screen.queryByRole('dialog')]).toEqual([1, null])
})

it('shows a new address as saved although the reload fails', async () => {
  let isSaved = false
  await showTile(ContactInformation, {
    answer({ url }) {
      if (isSaved) return new Response('', { status: 500 })
      isSaved = url.endsWith(CHANGE)
    },
  })
  await userEvent.type(field('Email Addresses'), '.au{Enter}')
  await screen.findByText('Changes saved')
  await screen.findByText('There was an error loading!')
  expect([field('Email Addresses').value, saveButton().disabled]).toEqual(['ana@example.com.au', true])
})

it.each([
  ['for two minutes', () => undefined, 24],
  ['until it is verified', () => void (useUserStore().email_verified_at = '2027-01-01'), 2],
  ['until the screen is left', (leave: () => void) => leave(), 1],
])('watches an unverified address %s', async (_, afterFirstCheck, checks) => {
  const { unmount } = await showTile(ContactInformation, {
    change: ({ user }) => (user.email_verified_at = null),
  })
  const load = vi.spyOn(useUserStore(), 'load').mockResolvedValue(true)
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  for (let returns = 0; returns < 2; returns++) document.dispatchEvent(new Event('visibilitychange'))
  load.mockClear()
  await vi.advanceTimersByTimeAsync(5_000)
  afterFirstCheck(unmount)
  await vi.advanceTimersByTimeAsync(300_000)
  expect(load).toHaveBeenCalledTimes(checks)
})
