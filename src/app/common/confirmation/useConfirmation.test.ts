import { fireEvent, render, screen, waitFor } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { pasteCode, typeCode } from '@tests/support/oneTimeCode'
import { signIn } from '@tests/support/signIn'
import { RefusedError } from '@/shell/failures'
import { CalledOffError } from '@/shell/forms/useSaving'
import type { MfaMethod } from '@/shell/records/contact'
import { useConfirmationStore } from '../../store/confirmation'
import { useUserStore } from '../../store/user'
import { useConfirmation } from './useConfirmation'

const CHECK = 'POST /users/settings/confirmation'
const SEND = 'POST /users/settings/send-code-to-user'

async function openScreen(method: MfaMethod | null = 'EMAIL') {
  const answers = new Map<string, () => Response | Promise<Response>>()
  const { service, requests } = signIn(({ method, url }) =>
    answers.get(`${method} ${new URL(url).pathname}`)?.(),
  )
  service.couple.user.mfa_method = method
  await useUserStore().load()
  let confirmation!: ReturnType<typeof useConfirmation>
  const { unmount } = render({ setup: () => ((confirmation = useConfirmation()), () => null) })
  const sent = (line: string) => requests.filter(({ method, path }) => `${method} ${path}` === line).length

  /** Holds the response back until the returned function is called. */
  function hold(line: string, reply: unknown = { data: {} }) {
    let release = () => {}
    const held = new Promise<void>((resolve) => (release = resolve))
    answers.set(line, () => held.then(() => Response.json(reply)))
    return release
  }
  return { ...confirmation, couple: service.couple, answers, hold, sent, leave: unmount }
}

const failureOf = (call: Promise<unknown>) => call.catch((error: unknown) => error)
const close = async () => fireEvent.click(await screen.findByRole('button', { name: 'Close' }))
const needsCode = () => new RefusedError({ message: 'Needs 2FA' }, 403)

it('asks a couple without two-factor sign-in for nothing', async () => {
  const { confirm, sent } = await openScreen(null)
  expect([await confirm(), sent(SEND)]).toEqual([true, 0])
  expect([await confirm({ ask: 'always' }), sent(SEND)]).toEqual([true, 1])
})

it('pays once, however often the couple taps and presses Enter', async () => {
  const { withCode, hold, sent } = await openScreen('SMS')
  const pay = vi.fn(async () => 'paid')
  const release = hold(CHECK)
  const first = withCode(pay)
  expect(await failureOf(withCode(pay))).toBeInstanceOf(CalledOffError)
  await screen.findByText('(***) ****** 0142')
  await typeCode('123456')
  await fireEvent.keyDown(screen.getByLabelText('Digit 6'), { key: 'Enter' })
  await fireEvent.click(screen.getByRole('button', { name: 'Continue' }))
  expect(pay).not.toHaveBeenCalled()
  release()
  expect(await first).toBe('paid')
  expect([pay.mock.calls.length, sent(SEND), sent(CHECK)]).toEqual([1, 1, 1])
  expect(screen.queryByRole('dialog')).toBeNull()
})

it('accepts the right code after a wrong one, and asks again only after the confirmation has expired', async () => {
  const { confirm, sent } = await openScreen()
  const confirmed = confirm()
  await pasteCode('000000')
  await screen.findByText('Invalid code')
  await pasteCode('123 456')
  expect(sent(CHECK)).toBe(1)
  await fireEvent.click(screen.getByRole('button', { name: 'Continue' }))
  expect([await confirmed, await confirm(), sent(SEND)]).toEqual([true, true, 1])

  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 601_000)
  expect(useConfirmationStore().needConfirmation()).toBe(true)
})

it('says where the code was sent after the partner has switched two-factor sign-in on', async () => {
  const { withCode, couple } = await openScreen(null)
  couple.user.mfa_method = 'EMAIL'
  const load = vi.fn().mockRejectedValueOnce(needsCode()).mockResolvedValue('loaded')
  const outcome = withCode(load)
  await screen.findByText('a*a@example.com')
  await pasteCode('123456')
  expect(await outcome).toBe('loaded')
})

it('repeats a rejected request only once', async () => {
  const { withCode } = await openScreen()
  const load = vi.fn().mockRejectedValue(needsCode())
  const outcome = failureOf(withCode(load, { ask: 'if-refused' }))
  await pasteCode('123456')
  expect(await outcome).toBeInstanceOf(RefusedError)
  expect(load).toHaveBeenCalledTimes(2)
})

it('a late response for a closed dialog does not close the next one', async () => {
  const { withCode, hold, sent } = await openScreen()
  const [pay, cancelVerify] = [vi.fn(), vi.fn()]
  const release = hold(CHECK)
  const first = failureOf(withCode(pay, { cancelVerify }))
  await pasteCode('123456')
  await close()
  expect(await first).toBeInstanceOf(CalledOffError)

  const second = failureOf(withCode(pay, { cancelVerify }))
  await screen.findByRole('dialog')
  const lookups = sent('GET /users/settings/confirmation')
  release()
  await waitFor(() => expect(sent('GET /users/settings/confirmation')).toBe(lookups + 1))
  await useConfirmationStore().getShortTermFlag()
  await close()
  expect(await second).toBeInstanceOf(CalledOffError)
  expect([pay.mock.calls.length, cancelVerify.mock.calls.length]).toEqual([0, 2])
})

it.each(['the dialog is open', 'the code is on its way'])(
  'ends when the screen is left while %s',
  async (when) => {
    const { withCode, hold, sent, leave } = await openScreen()
    const [pay, cancelVerify] = [vi.fn(), vi.fn()]
    const release = when === 'the dialog is open' ? undefined : hold(SEND, 300)
    const outcome = failureOf(withCode(pay, { cancelVerify }))
    await (release ? waitFor(() => expect(sent(SEND)).toBe(1)) : screen.findByRole('dialog'))
    leave()
    release?.()
    expect(await outcome).toBeInstanceOf(CalledOffError)
    expect([pay.mock.calls, cancelVerify.mock.calls, screen.queryByRole('dialog')]).toEqual([[], [], null])
  },
)

it('shows an error and closes if the phone cannot receive text messages', async () => {
  const alert = vi.fn()
  vi.stubGlobal('alert', alert)
  const { confirm, couple } = await openScreen('SMS')
  couple.settings.phone.can_receive_sms = false
  const cancelVerify = vi.fn()
  expect(await confirm({ cancelVerify })).toBe(false)
  expect(alert).toHaveBeenCalledExactlyOnceWith(
    'Error, we cannot send SMS to your phone. Please contact support',
  )
  expect(cancelVerify).toHaveBeenCalledOnce()
})

it('gets through although the first code, a check and the look-up fail', async () => {
  const { confirm, answers } = await openScreen()
  const down = () => new Response(null, { status: 504 })
  for (const line of [SEND, CHECK, 'GET /users/settings/confirmation']) answers.set(line, down)
  const confirmed = confirm()
  await screen.findByText(/could not confirm that a 6-digit code was sent/)
  await fireEvent.click(await screen.findByRole('button', { name: 'Resend Code' }))
  await screen.findByRole('button', { name: 'Sent!' })
  await pasteCode('123456')
  await screen.findByText(/We could not confirm this code/)
  answers.delete(CHECK)
  await fireEvent.click(screen.getByRole('button', { name: 'Resend Code' }))
  await screen.findByRole('button', { name: 'Sent!' })
  await pasteCode('123456')
  await fireEvent.click(screen.getByRole('button', { name: 'Continue' }))
  expect(await confirmed).toBe(true)
})

it("does not take a hotel network's page for an accepted code", async () => {
  const { confirm, answers } = await openScreen()
  answers.set(CHECK, () => new Response('<!doctype html><h1>Welcome</h1>'))
  const confirmed = confirm()
  await pasteCode('123456')
  await screen.findByText('Sorry, there was an error. Please try again.')
  await close()
  expect(await confirmed).toBe(false)
})
