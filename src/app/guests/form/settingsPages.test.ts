/*
 * Covers two settings pages that each hang on a switch: the form's link on the website and the
 * password protection. The settings are prepared before a page opens, and results are read from
 * the switch, the user store or the requests to update-password.
 */
import { screen, waitFor } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { describe, expect, it } from 'vitest'
import { openGuests, press, refusing } from '@tests/support/areas/guestList'
import { useUserStore } from '../../store/user'

const theSwitch = () => screen.findByRole<HTMLInputElement>('switch')

describe('the link on the website', () => {
  it('leaves the website with its switch', async () => {
    await openGuests('/guest/rsvp-settings', { parties: [] })
    // Loads the user first, so that a null link afterwards is the effect of the switch.
    await useUserStore().load()
    await userEvent.click(await theSwitch())
    await screen.findByText('Changes saved')
    await waitFor(() => expect(useUserStore().rsvp_form_link).toBeNull())
  })

  it('cannot be switched while the form is off', async () => {
    await openGuests('/guest/rsvp-settings', {
      parties: [],
      change: ({ settings }) => (settings.rsvp_form_enabled = false),
    })
    await screen.findByText('Manage RSVP Form')
    expect((await theSwitch()).disabled).toBe(true)
  })
})

describe('the password', () => {
  const password = () => screen.findByLabelText<HTMLInputElement>('Choose a password*')

  it('needs four characters, and goes with its switch', async () => {
    const { sent } = await openGuests('/guest/password-protection', { parties: [] })
    await userEvent.click(await theSwitch())
    await userEvent.type(await password(), '{Enter}')
    expect((await password()).getAttribute('aria-invalid')).toBe('true')
    // Without its spaces this has three letters, one too few, so nothing is sent. “ abcd ” has
    // enough and is sent trimmed.
    await userEvent.type(await password(), ' abc {Enter}')
    expect(sent('update-password')).toEqual([])

    await userEvent.clear(await password())
    await userEvent.type(await password(), ' abcd ')
    await press('Save')
    await screen.findByText('Changes saved')
    await userEvent.click(await theSwitch())
    await screen.findByText('Changes saved')
    expect(sent('update-password')).toEqual([{ password: 'abcd' }, { password: '' }])
    expect((await theSwitch()).checked).toBe(false)
  })

  it('appears again if it could not be removed', async () => {
    await openGuests('/guest/password-protection', {
      parties: [],
      change: ({ settings }) => (settings.rsvp_password = 'tulips'),
      answer: refusing('update-password'),
    })
    // Leaves the unsaved “tulipszz” in the field. When the removal is refused, the stored password
    // has to come back, masked, and not this edit.
    await userEvent.type(await password(), 'zz')
    await userEvent.click(await theSwitch())
    await screen.findByText('An error occurred, please try again!')
    expect(await password()).toMatchObject({ value: 'tulips', type: 'password' })
    expect((await theSwitch()).checked).toBe(true)
  })
})
