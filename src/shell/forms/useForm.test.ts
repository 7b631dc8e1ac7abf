import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { h, nextTick, reactive, type Component } from 'vue'
import TextField from '@/ui/fields/TextField.vue'
import { NoAnswerError, RefusedError, UnconfirmedError } from '../failures'
import { WrongAnswerError } from '../guards/shape'
import FormTile from './FormTile.vue'
import { leavePage, markUnsaved, mayLeave } from './unsavedWork'
import { NOTHING_TO_REFRESH, useForm, type Form, type FormOptions } from './useForm'
import { CalledOffError, useSaving } from './useSaving'
import { copyOf } from './values'

interface Party {
  host: { name: string; city: string }
  guests: { name: string }[]
}

function showForm(options: Partial<FormOptions<Party, unknown>> = {}) {
  const stored = reactive<Party>({ host: { name: 'Ana', city: 'Rome' }, guests: [{ name: 'Cy' }] })
  /** Like every store: it has the new values once they are saved. */
  const store = async (party: Party) => void Object.assign(stored, copyOf(party))
  const save = vi.fn<(party: Party) => Promise<unknown>>(store)
  let form!: Form<Party>
  const { unmount } = render({
    setup() {
      form = useForm({ saved: () => stored, refresh: NOTHING_TO_REFRESH, save, ...options })
      const fields = () =>
        (['host.name', 'host.city', 'guests.0.name'] as const).map((path) =>
          h(TextField as Component, { ...form.field(path), label: path }),
        )
      return () => h(FormTile, { form }, fields)
    },
  })
  /** The next save ends when the returned function is called. */
  function holdSave() {
    let finishSave!: () => void
    const held = new Promise<void>((resolve) => (finishSave = resolve))
    save.mockImplementationOnce((party) => held.then(() => store(party)))
    return finishSave
  }
  return { form, stored, save, holdSave, unmount }
}

const field = (name: string) => screen.getByLabelText<HTMLInputElement>(name)
const saveButton = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Save' })

beforeEach(() => void vi.spyOn(console, 'error').mockReturnValue())

it('saves a change once, and shows the sent values until the server returns its own version', async () => {
  const { form, stored, save, holdSave } = showForm()
  await userEvent.type(field('host.name'), ' ')
  expect(saveButton().disabled).toBe(true)
  await userEvent.type(field('guests.0.name'), 'rus')
  expect(stored.guests).toEqual([{ name: 'Cy' }])

  const finishSave = holdSave()
  const presses = Promise.all([form.submit(), form.submit()])
  finishSave()
  expect([await presses, save.mock.calls.length]).toEqual([[true, false], 1])
  expect([field('guests.0.name').value, form.unsavedChanges]).toEqual(['Cyrus', false])

  stored.host.city = 'Roma'
  await nextTick()
  expect([field('host.city').value, field('guests.0.name').value]).toEqual(['Roma', 'Cyrus'])
  stored.guests = [{ name: 'CYRUS' }]
  await nextTick()
  expect([field('guests.0.name').value, form.unsavedChanges]).toEqual(['CYRUS', false])
  expect(screen.getByRole('status').textContent).toBe('Changes saved')
  await userEvent.type(field('host.city'), '!')
  expect(screen.queryByRole('status')).toBeNull()
})

it('keeps typed values when saved ones arrive, and during a save', async () => {
  const { form, stored, save, holdSave } = showForm()
  await userEvent.type(field('host.name'), 'bel')
  stored.host = { name: 'Anne', city: 'Oslo' }
  await nextTick()
  expect(form.formData.host).toEqual({ name: 'Anabel', city: 'Oslo' })

  const finishSave = holdSave()
  const saved = form.submit()
  await vi.waitFor(() => expect(save).toHaveBeenCalled())
  form.formData.host.city = 'Bern'
  finishSave()
  await saved
  expect([form.formData.host, form.unsavedChanges]).toEqual([{ name: 'Anabel', city: 'Bern' }, true])
})

it.each([
  [new RefusedError('That name is taken.'), 'That name is taken.'],
  [new RefusedError({ error: { detail: 'Too long.' } }), 'Too long.'],
  [new RefusedError('<html>Bad gateway</html>'), 'Your changes were not saved. Please try again.'],
  [new WrongAnswerError('a party'), 'Your changes were not saved. Please try again.'],
  [new NoAnswerError(), 'Your changes were not saved. Please try again.'],
  [new CalledOffError(), undefined],
])('after %s the text stays, Save works again and the message is %j', async (error, message) => {
  const { save } = showForm()
  save.mockRejectedValueOnce(error)
  await userEvent.type(field('host.name'), 'bel{Enter}')
  expect(screen.queryByRole('alert')?.textContent).toBe(message)
  expect(screen.queryByRole('status')).toBeNull()
  expect([field('host.name').value, saveButton().disabled]).toEqual(['Anabel', false])
})

it('marks invalid fields, focuses the first and sends nothing', async () => {
  const { save } = showForm({
    check: ({ host }) => ({ 'host.name': !host.name }),
    checkOnSubmit: ({ host, guests }) => ({
      'guests.0.name': !guests[0]?.name && 'Enter a name.',
      'host.city': !host.city && 'Enter a city.',
    }),
  })
  for (const name of ['guests.0.name', 'host.city', 'host.name']) await userEvent.clear(field(name))
  expect([field('host.name').getAttribute('aria-invalid'), saveButton().disabled]).toEqual(['true', true])
  expect(screen.queryByText('Enter a city.')).toBeNull()

  await userEvent.type(field('host.name'), 'Bo{Enter}')
  expect([document.activeElement, save.mock.calls]).toEqual([field('host.city'), []])
  await userEvent.keyboard('Oslo')
  expect(screen.queryByText('Enter a city.')).toBeNull()
  screen.getByText('Enter a name.')
})

it('marks a field that the server has rejected until it is changed', async () => {
  const { save } = showForm({ refusedFields: () => ({ 'host.city': 'No such city.' }) })
  save.mockRejectedValueOnce(new RefusedError(''))
  await userEvent.type(field('host.name'), 'bel{Enter}')
  expect(document.activeElement).toBe(field('host.city'))
  await userEvent.type(field('host.name'), 'le')
  screen.getByText('No such city.')
  await userEvent.type(field('host.city'), 'o')
  expect(screen.queryByText('No such city.')).toBeNull()
})

it('asks before changes are discarded, and does nothing on the screen once it is closed', async () => {
  const confirm = vi.fn().mockReturnValue(false)
  vi.stubGlobal('confirm', confirm)
  const onSaved = vi.fn()
  const { form, holdSave, unmount } = showForm({ onSaved })
  const mayUnload = () => window.dispatchEvent(new Event('beforeunload', { cancelable: true }))
  expect([await mayLeave(), mayUnload()]).toEqual([true, true])
  await userEvent.type(field('host.name'), 'bel')
  expect([await mayLeave(), mayUnload()]).toEqual([false, false])

  const finishSave = holdSave()
  const saved = form.submit()
  unmount()
  finishSave()
  expect([await saved, onSaved.mock.calls, await mayLeave(), mayUnload()]).toEqual([false, [], true, true])
  expect(confirm).toHaveBeenCalledExactlyOnceWith('This section has not been saved.\n\nProceed anyway?')
})

it('asks before another HTML page opens, also about the draft of a screen that was left', async () => {
  const confirm = vi.fn().mockReturnValueOnce(false).mockReturnValue(true)
  vi.stubGlobal('confirm', confirm)
  const go = vi.fn()
  const draft = {}
  markUnsaved(draft, { question: 'Lose it?', waitsInPage: true })
  expect(await mayLeave()).toBe(true)
  await Promise.all([leavePage(go), leavePage(go)])
  expect([go.mock.calls, confirm.mock.calls]).toEqual([[], [['Lose it?']]])
  await leavePage(go)
  expect(go).toHaveBeenCalledOnce()
  markUnsaved(draft, undefined)
})

it('hides an error message after `failedFor` milliseconds', async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockReturnValue()
  const { submit, serverError } = useSaving({ failedFor: 3000 })
  await submit(() => Promise.reject(new Error('Down')))
  vi.advanceTimersByTime(2999)
  expect(serverError.value).not.toBe('')
  vi.advanceTimersByTime(1)
  expect(serverError.value).toBe('')
  vi.useRealTimers()
})

it('sends the newest saved values with the edits of this form, and nothing if they cannot be loaded', async () => {
  const refresh = vi.fn<() => Promise<void>>()
  const { form, stored, save } = showForm({
    refresh,
    check: ({ host }) => ({ 'host.city': host.name === host.city && 'A city has another name.' }),
  })
  await userEvent.type(field('host.name'), ' Maria')

  refresh.mockRejectedValueOnce(new NoAnswerError())
  expect(await form.submit()).toBe(false)
  expect([save.mock.calls.length, field('host.name').value]).toEqual([0, 'Ana Maria'])
  expect(screen.getByRole('alert').textContent).toContain('not saved')

  // The partner has changed another field.
  refresh.mockImplementationOnce(async () => void (stored.host = { name: 'Ana', city: 'Pisa' }))
  expect(await form.submit()).toBe(true)
  const host = { name: 'Ana Maria', city: 'Pisa' }
  expect(save).toHaveBeenCalledExactlyOnceWith({ host, guests: [{ name: 'Cy' }] }, { host })

  // The partner's change is not compatible with the edit.
  await userEvent.clear(field('host.name'))
  await userEvent.type(field('host.name'), 'Bari')
  refresh.mockImplementationOnce(async () => void (stored.host.city = 'Bari'))
  expect(await form.submit()).toBe(false)
  expect([save.mock.calls.length, field('host.city').value]).toEqual([1, 'Bari'])
  expect(screen.getByText('A city has another name.')).toBeTruthy()
})

it('saves fields that belong together as they are here, if one of them was edited', async () => {
  const { form, stored, save } = showForm({
    together: [{ fields: ['host'] }],
    refresh: async () => void (stored.host = { name: 'Bo', city: 'Pisa' }),
  })
  await userEvent.type(field('guests.0.name'), '!')
  await form.submit()
  const guests = [{ name: 'Cy!' }]
  expect(save).toHaveBeenLastCalledWith({ host: { name: 'Bo', city: 'Pisa' }, guests }, { guests })

  stored.host = { name: 'Ana', city: 'Rome' }
  await nextTick()
  await userEvent.type(field('host.city'), 'tta')
  expect([await form.submit(), save.mock.calls.length]).toEqual([false, 1])
  await form.submit()
  const host = { name: 'Ana', city: 'Rometta' }
  expect(save).toHaveBeenLastCalledWith({ host, guests }, { host })
})

it('passes on an edit that takes back the last save, which the saved values do not show', async () => {
  const { form, save } = showForm()
  save.mockResolvedValue(undefined)
  await userEvent.type(field('guests.0.name'), 'd')
  await form.submit()
  await userEvent.type(field('guests.0.name'), '{Backspace}')
  await form.submit()
  expect(save.mock.lastCall).toMatchObject([{}, { guests: [{ name: 'Cy' }] }])
})

it('adds an entry once if Save is pressed again while the screen closes', async () => {
  let stay!: () => void
  const closing = new Promise<void>((resolve) => (stay = resolve))
  const { form, save } = showForm({ savesUnchanged: true, onSaved: () => closing })
  const first = form.submit()
  await vi.waitFor(() => expect(form.isSaved).toBe(true))
  expect([form.submitDisabled, await form.submit()]).toEqual([true, false])
  // The couple has stayed after all.
  stay()
  await first
  expect([form.submitDisabled, save.mock.calls.length]).toEqual([false, 1])
})

const warning = /Save again to replace it/
const partners = { byTheReload: false, inTheBackground: true }

it.each(Object.entries(partners))(
  'replaces a change of the partner that arrives %s only after a warning, and a newer one after another',
  async (_, isInBackground) => {
    const refresh = vi.fn<() => Promise<void>>().mockResolvedValue()
    const { form, stored, save } = showForm({ refresh })
    const changeElsewhere = async (name: string) => {
      const change = async () => void (stored.host.name = name)
      if (isInBackground) await change().then(nextTick)
      else refresh.mockImplementationOnce(change)
    }
    await userEvent.type(field('host.name'), 'bel')
    for (const name of ['Anna', 'Anne']) {
      await changeElsewhere(name)
      expect(await form.submit()).toBe(false)
      screen.getByText(warning)
      expect([field('host.name').value, save.mock.calls.length]).toEqual(['Anabel', 0])
    }
    expect(await form.submit()).toBe(true)
    expect(save.mock.lastCall?.[0].host.name).toBe('Anabel')
  },
)

it.each([
  ['the same value', 'Anabel'],
  ['nothing', ''],
  ['what was there before', 'Ana'],
  ['another field', 'Ana', 'Pisa'],
])('does not warn if the partner has saved %s', async (_, name, city = 'Rome') => {
  const { form, stored } = showForm({ refresh: async () => void (stored.host = { name, city }) })
  await userEvent.type(field('host.name'), 'bel')
  expect(await form.submit()).toBe(true)
})

it('warns before a saved value is replaced that the form does not show', async () => {
  const account = reactive({ end: '' })
  const refresh = vi.fn<() => Promise<void>>().mockResolvedValue()
  const { form } = showForm({
    refresh,
    replaces: () => account.end,
    whenReplaced: () => `Account ${account.end} has been saved.`,
  })
  account.end = '1111'
  await nextTick()
  await userEvent.type(field('host.name'), 'bel')
  refresh.mockImplementationOnce(async () => void (account.end = '2222'))
  expect(await form.submit()).toBe(false)
  screen.getByText('Account 2222 has been saved.')
  expect(await form.submit()).toBe(true)
})

it('shows what was saved in the form in which the server stores it, and does not take it for the partner’s', async () => {
  const server = { name: 'Ana' }
  let arrive = () => {}
  const refresh = vi.fn(async () => void (stored.host.name = server.name))
  const { form, stored, save } = showForm({ refresh })
  save.mockImplementation(async ({ host }) => void (server.name = host.name.toLowerCase()))
  const type = (name: string) => void (form.formData.host.name = name)
  type('Bo')
  // The reload after the save takes a while.
  refresh.mockResolvedValueOnce(undefined).mockImplementationOnce(async () => {
    await new Promise<void>((resolve) => (arrive = resolve))
    stored.host.name = server.name
  })
  expect(await form.submit()).toBe(true)
  expect([form.isSaved, form.formData.host.name]).toEqual([true, 'Bo'])
  type('Bob')
  arrive()
  await vi.waitFor(() => expect(stored.host.name).toBe('bo'))
  expect(await form.submit()).toBe(true)

  type('Cy')
  expect(await form.submit()).toBe(true)
  await vi.waitFor(() => expect([form.formData.host.name, form.unsavedChanges]).toEqual(['cy', false]))
  server.name = 'Xavia'
  type('Di')
  expect(await form.submit()).toBe(false)
  screen.getByText(warning)
})

it('takes nothing for its own save that arrives after the reload has failed', async () => {
  const refresh = vi.fn<() => Promise<void>>().mockResolvedValue()
  const { form, stored } = showForm({ refresh })
  refresh.mockResolvedValueOnce().mockRejectedValueOnce(new NoAnswerError())
  form.formData.host.name = 'Anabel'
  expect(await form.submit()).toBe(true)
  await vi.waitFor(() => expect(refresh).toHaveBeenCalledTimes(2))
  form.formData.host.name = 'Annabel'
  refresh.mockImplementationOnce(async () => void (stored.host.name = 'Xavia'))
  expect(await form.submit()).toBe(false)
  screen.getByText(warning)
})

it('warns before a correction of the partner’s is replaced, however small', async () => {
  const { form, stored } = showForm({ refresh: async () => void (stored.host.name = 'Ana.') })
  form.formData.host.name = 'Anabel'
  expect(await form.submit()).toBe(false)
  screen.getByText(warning)
})

it('keeps the partner’s change if the own one is taken back after the warning', async () => {
  const { form, stored, save } = showForm({ refresh: async () => void (stored.host.name = 'Xavia') })
  const name = field('host.name')
  const typeAnew = async (text: string) => {
    await userEvent.clear(name)
    await userEvent.type(name, text)
  }
  await typeAnew('Yvonne')
  expect(await form.submit()).toBe(false)
  // Phones add a space after a suggested word.
  await typeAnew('Ana ')
  expect(name.value).toBe('Ana ')
  await userEvent.type(field('host.city'), '!')
  expect(name.value).toBe('Xavia')
  expect(await form.submit()).toBe(true)
  expect(save.mock.lastCall).toEqual([
    { host: { name: 'Xavia', city: 'Rome!' }, guests: [{ name: 'Cy' }] },
    { host: { name: 'Xavia', city: 'Rome!' } },
  ])
})

it('tells its own save from the partner’s after a lost response', async () => {
  const refresh = vi.fn<() => Promise<void>>().mockResolvedValue()
  const { form, stored, save } = showForm({ refresh })
  for (const [made, isSaved] of [
    ['Anabel', true],
    ['Anna', false],
  ] as const) {
    save.mockRejectedValueOnce(new UnconfirmedError(new NoAnswerError()))
    form.formData.host.name = 'Anabel'
    await form.submit()
    refresh.mockImplementationOnce(async () => void (stored.host.name = made))
    form.formData.host.name = `Not ${made}`
    expect(await form.submit()).toBe(isSaved)
  }
  screen.getByText(warning)
})

it('continues as after any save once it is known that the values were saved', async () => {
  const onSaved = vi.fn()
  const { form, save } = showForm({ onSaved })
  const lookUp = vi.fn(async () => true)
  save.mockRejectedValueOnce(new UnconfirmedError(new NoAnswerError(), lookUp))
  form.formData.host.city = 'Porto'
  const submitted = form.submit()
  await vi.waitFor(() => expect(form.serverError).toMatch(/could not confirm/))
  expect(form.unsavedChanges).toBe(true)
  window.dispatchEvent(new Event('online'))
  expect(await submitted).toBe(true)
  expect([form.unsavedChanges, onSaved.mock.calls.length, lookUp.mock.calls.length]).toEqual([false, 1, 1])
})
