import { screen, waitFor } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { describe, expect, it } from 'vitest'
import { openGuestList, press, refusing } from '@tests/support/areas/guestList'

const parties = [['Ada Reed', 'Bo Reed', 'Cy Reed'], ['Di Stone'], ['Ed Holm'], ['Flo Costa']]
const LOCKED = /so editing is now locked/
const FAILED = 'Sorry, there was an error. Please try again.'

async function addUnknownGuest() {
  await press('Add To Party')
  await press('New Guest')
  await press('Name unknown')
  await press('Save')
}

describe('editing a party', () => {
  it.each(['abc', '99'])('gives way to the list for guest %s', async (guest) => {
    const { arrivesAt } = await openGuestList(`/edit-party/${guest}`, { parties })
    await arrivesAt('/guest/guest-list')
  })

  it('is locked by any member’s response, but its main contact can be changed', async () => {
    const { arrivesAt } = await openGuestList('/edit-party/1abc', { parties, answered: [2] })
    await screen.findByText(LOCKED)
    expect([screen.queryByText('Add To Party'), screen.queryByText('Ungroup Party')]).toEqual([null, null])
    await userEvent.click(screen.getByLabelText('Actions for Cy Reed'))
    await press('Set as Main Contact')
    await waitFor(() =>
      expect(screen.getByText('Main Contact').closest('li')?.textContent).toContain('Cy Reed'),
    )
    await press('Back')
    await arrivesAt('/guest/guest-list/view/1')
  })

  it('requires a name or "Name unknown", and shows a tip for the fourth member', async () => {
    const { sent } = await openGuestList('/edit-party/1', { parties })
    await press('Add To Party')
    await press('New Guest')
    await press('Save')
    screen.getByText('Please enter a Last Name')
    expect(document.activeElement?.id).toBe('add-guest-fname-1')
    await userEvent.keyboard('{Escape}')
    await press('Name unknown')
    await press('Save')
    await screen.findByText('Guests in the same party must RSVP together.')
    screen.getByText('Unknown Name')
    expect(sent('add-new')).toMatchObject([{ group_id: 101, fname: '', name_unknown: true }])
  })

  it('says why a party that has answered meanwhile takes no guest, and locks', async () => {
    const { answers } = await openGuestList('/edit-party/1', { parties })
    await screen.findByText('Add To Party')
    answers([1])
    await addUnknownGuest()
    await screen.findByText('Cannot add to the party since it already received an RSVP response.')
    await screen.findByText(LOCKED)
  })

  it('keeps what was entered after a failed addition', async () => {
    await openGuestList('/edit-party/1', { parties, answer: refusing('add-new') })
    await addUnknownGuest()
    await screen.findByText(FAILED)
    await press('Add To Party')
    await press('New Guest')
    expect(screen.getByLabelText<HTMLInputElement>('Name unknown').checked).toBe(true)
  })

  it('ungroups a party and keeps its guests', async () => {
    await openGuestList('/edit-party/2', { parties })
    await press('Ungroup Party')
    await press('Yes')
    await screen.findByText('1-6 of 6 Guests')
    expect(screen.queryByText(/PARTY OF/)).toBeNull()
  })
})

describe('moving guests into a party', () => {
  it('offers only guests of other parties who have not responded', async () => {
    const { sent, arrivesAt } = await openGuestList('/edit-party-search/1', { parties, answered: [5] })
    await press('Select (0)')
    expect(screen.queryByRole('dialog')).toBeNull()
    for (const name of ['Flo Costa', 'Bo Reed', 'Ed Holm']) await press(name)
    screen.getByText('Select (1)')
    await userEvent.click(screen.getByLabelText('Select all'))
    await press('Select (2)')
    await press('Yes')
    await arrivesAt('/guest/guest-list/edit-party/1')
    expect(sent('guests-to-party')).toEqual([{ group_id: 101, guests_to_add: [6, 4] }])
  })

  it('loads the responses when it opens, and deselects a guest who responds meanwhile', async () => {
    const { answers, router, sent } = await openGuestList('/edit-party/1', { parties })
    await screen.findByText('Add To Party')
    answers([4])
    await router.push('/guest/guest-list/edit-party-search/1')
    const boxOf = (name: string) => screen.getByText(name).closest('li')!.querySelector('input')!
    await waitFor(() => expect(boxOf('Di Stone').disabled).toBe(true))
    await press('Ed Holm')
    answers([4, 5])
    await press('Select (1)')
    await press('Yes')
    await screen.findByText(/has answered the RSVP form meanwhile/)
    await screen.findByText('Select (0)')
    expect(sent('guests-to-party')).toHaveLength(1)
  })

  it('keeps the selection after an error', async () => {
    await openGuestList('/edit-party-search/1', { parties, answer: refusing('guests-to-party') })
    await press('Di Stone')
    await press('Select (1)')
    await press('Yes')
    await screen.findByText(FAILED)
    screen.getByText('Select (1)')
  })

  it('returns to a party that has answered meanwhile', async () => {
    const { answers, arrivesAt } = await openGuestList('/edit-party-search/1', { parties })
    await press('Di Stone')
    answers([3])
    await press('Select (1)')
    await press('Yes')
    await arrivesAt('/guest/guest-list/edit-party/1')
    await screen.findByText(LOCKED)
  })
})
