import { expect, it, vi } from 'vitest'
import { UnconfirmedError } from '../failures'
import { useAddition } from './useAddition'

it.each([
  ['does not warn of an entry that was added here after all', { name: 'Mia', city: 'Rome' }, 'sent'],
  ['warns of it once it was corrected', { name: 'Mia', city: 'Pisa' }, 'Mia is there'],
])('after an unknown outcome and in a new form, %s', async (_, secondTry, outcome) => {
  const server = [{ id: 1, name: 'Ada' }]
  let entries = [...server]
  const reload = async () => void (entries = [...server])
  const open = () => useAddition({ reload, entries: () => entries })
  let form = open()
  const send = vi.fn().mockRejectedValueOnce(new UnconfirmedError(new Error())).mockResolvedValue('sent')
  async function press(typed: { name: string; city: string }) {
    await form.refresh()
    const warningAbout = (newcomers: typeof entries) =>
      newcomers.some(({ name }) => name === typed.name) ? `${typed.name} is there` : undefined
    return form.add(typed, warningAbout, send).then(
      () => 'sent',
      ({ message }: Error) => message,
    )
  }
  await press({ name: 'Mia', city: 'Rome' })
  form = open()
  server.push({ id: 2, name: 'Mia' })
  expect(await press(secondTry)).toBe(outcome)
  expect(await press(secondTry)).toBe('sent')
})
