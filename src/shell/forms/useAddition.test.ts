import { expect, it, vi } from 'vitest'
import { BOTH_MAY_BE_ADDED } from '@/ui/status/failureTexts'
import { NoAnswerError, UnconfirmedError } from '../failures'
import { useAddition } from './useAddition'

const rome = { name: 'Mia', city: 'Rome' }
const pisa = { name: 'Mia', city: 'Pisa' }

const cut = new NoAnswerError()
const timedOut = new NoAnswerError('timeout', undefined, true)

it.each([
  ['sends the same entry again', cut, rome, true, ['sent']],
  [
    'warns once before a corrected one is added beside the first',
    cut,
    pisa,
    true,
    [BOTH_MAY_BE_ADDED, 'sent'],
  ],
  ['sends a corrected one if the first was not added', cut, pisa, false, ['sent']],
  ['warns once if the first can still be added', timedOut, pisa, false, [BOTH_MAY_BE_ADDED, 'sent']],
])('after an unknown outcome, %s', async (_, failure, secondTry, isThere, outcomes) => {
  const server = [{ id: 1, name: 'Ada' }]
  let entries = [...server]
  const reload = async () => void (entries = [...server])
  const { refresh, add } = useAddition({ reload, entries: () => entries })
  const send = vi.fn().mockRejectedValueOnce(new UnconfirmedError(failure)).mockResolvedValue('sent')
  async function press(typed: { name: string }) {
    await refresh()
    const warningAbout = (newcomers: typeof entries) =>
      newcomers.some(({ name }) => name === typed.name) ? `${typed.name} is there` : undefined
    return add(typed, warningAbout, send).then(
      () => 'sent',
      ({ message }: Error) => message,
    )
  }
  await press(rome)
  if (isThere) server.push({ id: 2, name: 'Mia' })
  for (const outcome of outcomes) expect(await press(secondTry)).toBe(outcome)

  // The partner's entries are told apart again.
  server.push({ id: 3, name: 'Tom' })
  expect(await press({ name: 'Tom' })).toBe('Tom is there')
})

it('does not take an own entry with an unknown outcome for the partner’s in a form opened anew', async () => {
  const entries = [{ id: 1, name: 'Ada' }]
  const open = () => useAddition({ reload: async () => undefined, entries: () => entries })
  const warn = (newcomers: typeof entries) => (newcomers.length > 0 ? 'added meanwhile' : undefined)
  const send = vi.fn().mockRejectedValueOnce(new UnconfirmedError(cut)).mockResolvedValue('sent')
  await expect(open().add(rome, warn, send)).rejects.toThrow('confirmed')

  const form = open()
  entries.push({ id: 2, name: 'Mia' })
  await form.refresh()
  expect(form.mayHaveAdded('Rome')).toBe(true)
  await form.add(rome, warn, send)
  expect([send.mock.calls.length, form.mayHaveAdded('Rome')]).toEqual([2, false])
})

it('does not take an old entry for the partner’s if its id arrives as a text this time', async () => {
  const entries: { id: number | string }[] = [{ id: 1 }]
  const reload = async () => void (entries[0]!.id = '1')
  const { refresh, add } = useAddition({ reload, entries: () => entries })
  await refresh()
  const warn = (newcomers: object[]) => (newcomers.length > 0 ? 'added meanwhile' : undefined)
  await add({ name: 'Ada' }, warn, async () => undefined)
})
