import { fireEvent, screen, waitFor, within } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { changePhone, phoneForCodes, setUpTwoFactor, type TwoFactorSetup } from '@service/records/twoFactor'
import { pasteCode } from '@tests/support/oneTimeCode'
import { showTile } from '@tests/support/tile'
import TwoFactorAuthentication from './TwoFactorAuthentication.vue'

type Answer = (request: Request) => Response | Promise<Response> | undefined

const open = (setup: TwoFactorSetup, answer?: Answer) =>
  showTile(TwoFactorAuthentication, { change: (couple) => setUpTwoFactor(couple, setup), answer })
const at =
  (path: string, answer: Answer): Answer =>
  (request) =>
    request.url.endsWith(path) ? answer(request) : undefined

const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }))
const theSwitch = () => screen.getByRole<HTMLInputElement>('switch')
const method = (name: string) => screen.getByRole<HTMLInputElement>('radio', { name })

async function dialogsGone() {
  await waitFor(() => expect(screen.queryAllByRole('dialog')).toEqual([]))
  // Nobody can tap as fast as the promises that are settled when a dialog closes.
  await new Promise((resolve) => setTimeout(resolve))
}

async function turnOn() {
  await fireEvent.click(theSwitch())
  await press('Save')
  await press('Save')
  await pasteCode()
}

it('turns on with one code, sent to the new method', async () => {
  const { service, requests, sent } = await open({})
  await turnOn()
  await screen.findByText('Saved')
  expect([service.couple.user.mfa_method, theSwitch().checked]).toEqual(['SMS', true])
  expect([sent('set-requested-mfa-method'), sent('send-code-to-user')]).toEqual([1, 0])
  expect(requests.find(({ path }) => path.endsWith('set-two-fa'))?.body).toBe(
    '{"status":false,"method":"SMS"}',
  )
})

it('changes the method after a code by the old one and a code by the new one', async () => {
  const { service } = await open({ method: 'SMS' })
  await fireEvent.click(method('Email'))
  await screen.findByText('(***) ****** 0142')
  await pasteCode()
  await dialogsGone()
  await press('Save')
  await screen.findByText('a*a@example.com')
  await pasteCode('000000')
  await screen.findByText('Invalid code')
  await pasteCode()
  await press('Continue')
  await screen.findByText('Saved')
  expect(service.couple.user.mfa_method).toBe('EMAIL')
})

it('keeps a press on Save that comes before the code for the choice, unless that code is called off', async () => {
  const { sent } = await open({ method: 'SMS' })
  await fireEvent.click(method('Email'))
  await press('Save')
  await press('Close')
  await dialogsGone()
  expect(sent('send-code-to-user')).toBe(1)

  await fireEvent.click(method('Text Message'))
  await fireEvent.click(method('Email'))
  await press('Save')
  await pasteCode()
  await screen.findByText('a*a@example.com')
})

it('sends codes to a new phone number only after it was confirmed', async () => {
  const { service, sent } = await showTile(TwoFactorAuthentication, {
    change(couple) {
      setUpTwoFactor(couple, { method: 'SMS', confirmed: true })
      changePhone(couple, { phone_number: '8315550199', country_code: '1', can_receive_sms: true })
    },
  })
  const phone = () => phoneForCodes(service.couple).phone_number
  await press('Save')
  await screen.findByText('(***) *** 0199')
  await press('Close')
  await dialogsGone()
  expect(phone()).toBe('8315550142')

  await press('Save')
  await pasteCode()
  await screen.findByText('Saved')
  expect(phone()).toBe('8315550199')
  await waitFor(() => expect(screen.queryByText(/confirm your new phone/)).toBeNull())
  await press('Save')
  expect(sent('set-requested-mfa-method')).toBe(2)
})

it('offers only e-mail to a phone that takes no text messages', async () => {
  await open({ method: 'SMS', canReceiveSms: false })
  expect([method('Email').checked, method('Text Message').disabled]).toEqual([true, true])
  expect(screen.getByRole('button', { name: 'Save' }).getAttribute('aria-disabled')).toBe('false')
})

it('is on although the dialog was closed while the method was being set', async () => {
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  const { service, sent } = await open(
    {},
    at('set-two-fa', (request) => held.then(() => service.fetch(request))),
  )
  await turnOn()
  await waitFor(() => expect(sent('set-two-fa')).toBe(1))
  await press('Close')
  release()
  await screen.findByText('Saved')
  expect([service.couple.user.mfa_method, theSwitch().checked]).toEqual(['SMS', true])
})

it.each([
  ['never arrived', false],
  ['arrived', true],
])(
  'shows the data on the server after a change whose response got lost and that %s',
  async (_, hasArrived) => {
    const alert = vi.fn()
    vi.stubGlobal('alert', alert)
    const { service } = await open(
      {},
      at('set-two-fa', async (request) => {
        if (hasArrived) await service.fetch(request)
        return new Response(null, { status: 502 })
      }),
    )
    await turnOn()
    await dialogsGone()
    expect([theSwitch().checked, alert.mock.calls.length]).toEqual([hasArrived, hasArrived ? 0 : 1])
  },
)

it('never calls a code wrong that may have been accepted', async () => {
  const { connection } = await open({})
  connection.losesChanges = 'confirm-requested'
  await turnOn()
  await screen.findByText(/We could not confirm this code/)
  connection.losesChanges = false
  await pasteCode()
  await press('Continue')
  await screen.findByText(/We could not confirm this code/)
  expect(screen.queryByText('Invalid code')).toBeNull()
  await press('Resend Code')
  await pasteCode()
  await press('Continue')
  await screen.findByText('Saved')
})

it('turns off only with a code', async () => {
  const { service } = await open({ method: 'EMAIL' })
  await fireEvent.click(theSwitch())
  expect(screen.getByRole('dialog').textContent).toContain('funds secure, and you will not be able to redeem')
  await press('Disable')
  const codeDialog = await screen.findByRole('dialog', { name: 'We care about your security' })
  await fireEvent.click(within(codeDialog).getByRole('button', { name: 'Close' }))
  await dialogsGone()
  expect([service.couple.user.mfa_method, theSwitch().checked]).toEqual(['EMAIL', true])

  await fireEvent.click(theSwitch())
  await press('Disable')
  await pasteCode()
  await dialogsGone()
  expect([service.couple.user.mfa_method, theSwitch().checked]).toEqual([null, false])
})
