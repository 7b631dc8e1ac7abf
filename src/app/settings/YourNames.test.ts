import userEvent from '@testing-library/user-event'
import { fireEvent, screen } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { showTile } from '@tests/support/tile'
import { useCouple } from '../common/useCouple'
import YourNames from './YourNames.vue'

const fields = (label: string) => screen.getAllByLabelText<HTMLInputElement>(label)
const saveButton = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Save' })

it('saves the names trimmed, and the whole app has them even if no reload gets through', async () => {
  let isSaved = false
  const { service, requests } = await showTile(YourNames, {
    answer({ method }) {
      if (method === 'POST') isSaved = true
      else if (isSaved) return new Response('', { status: 500 })
    },
  })
  await userEvent.type(fields('First name')[0]!, '{Backspace}nabel ')
  expect(fields('Role').map(({ value }) => value)).toEqual(['partner', 'partner'])
  await userEvent.selectOptions(fields('Role')[1]!, 'Groom')
  await userEvent.dblClick(saveButton())
  await screen.findByText('Changes saved')

  expect(requests.filter(({ method }) => method === 'POST')).toHaveLength(1)
  expect(service.couple.settings.registrants).toMatchObject([
    { fname: 'Annabel', type: 'partner' },
    { type: 'groom' },
  ])
  expect([useCouple().names, fields('First name')[0]!.value]).toEqual(['Annabel & Ben', 'Annabel'])
  expect(saveButton().disabled).toBe(true)
})

it('changes only what was edited, also of a couple without roles', async () => {
  const { service } = await showTile(YourNames, {
    change({ settings: { registrants } }) {
      Object.assign(registrants[0]!, { type: null, mname: null })
      Object.assign(registrants[1]!, { lname: 'Carter'.repeat(10) })
    },
  })
  const [first, second] = structuredClone(service.couple.settings.registrants)
  await userEvent.type(fields('First name')[0]!, 'bel')
  await userEvent.click(saveButton())
  await screen.findByText('Changes saved')
  expect(service.couple.settings.registrants).toEqual([{ ...first, fname: 'Anabel' }, second])
})

it('requires both names of a new registrant, and shows the server’s error message', async () => {
  await showTile(YourNames, { change: ({ settings }) => settings.registrants.pop() })
  expect(fields('Role')[1]!.value).toBe('partner')
  await userEvent.type(fields('First name')[1]!, 'Cy')
  screen.getByText('Enter a last name.')
  expect(saveButton().disabled).toBe(true)

  // The field limits typed and pasted text.
  await fireEvent.update(fields('Last name')[1]!, 'y'.repeat(51))
  await userEvent.click(saveButton())
  await screen.findByText('A name may not be longer than 50 characters.')
  expect(fields('First name')[1]!.value).toBe('Cy')
})

it('has no fields until the names have loaded', async () => {
  const answer = vi.fn<() => Response | undefined>(() => new Response('', { status: 500 }))
  await showTile(YourNames, { answer })
  expect(screen.queryByRole('textbox')).toBeNull()
  answer.mockReturnValue(undefined)
  await userEvent.click(screen.getByRole('button', { name: 'Reload' }))
  await screen.findByDisplayValue('Ana')
})
