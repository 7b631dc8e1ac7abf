import { fireEvent, screen, waitFor } from '@testing-library/vue'
import { describe, expect, it, vi } from 'vitest'
import { changeWedding } from '@service/records/facts'
import { cancel, section, showWebsite } from '@tests/support/areas/website'

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))
const edit = () => fireEvent.click(section('GREETING').getByRole('button', { name: 'Edit' }))
const copy = () => screen.getByLabelText<HTMLTextAreaElement>('Copy')

it.each([
  [300, false],
  [301, true],
])('cuts a greeting of %i characters: %s', async (length, isCut) => {
  const greeting_message = `${'a'.repeat(length - 1)}z`
  await showWebsite({
    as: 'guest',
    change: (couple) => changeWedding(couple, { aboutcouple: greeting_message }),
  })
  expect(screen.queryByText(greeting_message) === null).toBe(isCut)
  if (isCut) await press('…more')
  screen.getByText(greeting_message)
})

it('saves the first greeting as text, and ends the invitation to write one', async () => {
  const { service, sent } = await showWebsite({ couple: 'new' })
  await press('Customize')
  for (const [text, isRefused] of [
    ['', true],
    ['a'.repeat(1001), true],
    ['a'.repeat(1000), false],
  ] as const) {
    await fireEvent.update(copy(), text)
    screen.getByText(`Characters left: ${1000 - text.length}`)
    expect(screen.getByRole('button', { name: 'Save' })).toHaveProperty('disabled', isRefused)
  }
  await fireEvent.update(copy(), '<b>Hello</b>')
  await press('Save')
  await press('Working')
  await screen.findByText('Greeting changes saved')
  section('GREETING').getByText('<b>Hello</b>')
  expect(sent('/site-modules/')).toEqual([
    { draft_module_data: { name: 'Greeting', greeting_message: '<b>Hello</b>' } },
  ])
  expect(service.couple.detail.aboutcouple).toBe('<b>Hello</b>')
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(screen.queryByText('Customize')).toBeNull()
})

it('lets a couple correct a greeting that was stored with more characters', async () => {
  await showWebsite({ change: (couple) => changeWedding(couple, { aboutcouple: 'a'.repeat(1200) }) })
  await edit()
  for (const [length, isRefused] of [
    [1201, true],
    [1200, false],
  ] as const) {
    await fireEvent.update(copy(), 'b'.repeat(length))
    expect(screen.getByRole('button', { name: 'Save' })).toHaveProperty('disabled', isRefused)
  }
})

it('keeps the text of a failed save until the dialog is closed', async () => {
  await showWebsite({
    answer: ({ method }) =>
      method === 'GET' ? undefined : Response.json({ message: 'Deadlock' }, { status: 500 }),
  })
  await edit()
  const stored = copy().value
  await fireEvent.update(copy(), 'Lost?')
  await press('Save')
  await screen.findByText('Sorry, there was an error. Please try again.')
  const confirm = vi.fn().mockReturnValueOnce(false).mockReturnValueOnce(false).mockReturnValueOnce(false)
  vi.stubGlobal('confirm', confirm)
  for (const leave of [
    () => press('Close'),
    () => press('Cancel'),
    () => fireEvent.keyDown(document, { key: 'Escape' }),
  ]) {
    const { length } = confirm.mock.calls
    await leave()
    await waitFor(() => expect(confirm).toHaveBeenCalledTimes(length + 1))
  }
  expect(copy().value).toBe('Lost?')
  confirm.mockReturnValue(true)
  await cancel()
  await edit()
  expect(copy().value).toBe(stored)
  expect(screen.queryByRole('alert')).toBeNull()
})

describe('a dialog that is closed while it saves', () => {
  async function closeWhileSaving(status: number) {
    let answer = () => {}
    const isLate = new Promise<void>((resolve) => (answer = resolve))
    const respond = () => isLate.then(() => Response.json({ data: {} }, { status }))
    await showWebsite({ answer: ({ method }) => (method === 'POST' ? respond() : undefined) })
    const confirm = vi.fn().mockReturnValue(true)
    vi.stubGlobal('confirm', confirm)
    await edit()
    await fireEvent.update(copy(), 'Lost?')
    await press('Save')
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    await press('Close')
    return { answer, confirm }
  }
  const expectClosed = () => waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())

  it('asks nothing if the save succeeds', async () => {
    const { answer, confirm } = await closeWhileSaving(200)
    vi.useRealTimers()
    answer()
    await expectClosed()
    await screen.findByText(/changes saved/)
    expect(confirm).not.toHaveBeenCalled()
  })

  it('asks only once the save has failed', async () => {
    const { answer, confirm } = await closeWhileSaving(500)
    await vi.advanceTimersByTimeAsync(20_000)
    expect(confirm).not.toHaveBeenCalled()
    vi.useRealTimers()
    answer()
    await expectClosed()
    expect(confirm).toHaveBeenCalledOnce()
  })
})
