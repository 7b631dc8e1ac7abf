import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useRsvpSettingsStore } from './rsvp_settings'

it('keeps its data while loading, and after a failed load or change', async () => {
  let isDown = false
  signIn(() => (isDown ? new Response(null, { status: 500 }) : undefined))
  const settings = useRsvpSettingsStore()
  await settings.load()
  const known = { rsvp_form_enabled: true, deadline_date: expect.stringMatching(/-05-01$/) }

  isDown = true
  const load = settings.load()
  expect(settings).toMatchObject(known)
  await expect(load).rejects.toThrow()
  await expect(settings.rsvpFormToggle({ rsvp_enabled: false })).rejects.toThrow()
  expect(settings).toMatchObject(known)
})

it('has the same data as the server after each change', async () => {
  signIn()
  const settings = useRsvpSettingsStore()
  await settings.load()
  await Promise.all([
    settings.rsvpFormToggle({ rsvp_enabled: false }),
    settings.setRsvpDeadLine({}),
    settings.showRsvpLinkOnSite({ show_on_site: false }),
    settings.updatePassword({ password: 'peonies' }),
    settings.dontShowSuggestion(),
    settings.dontShowHelp(),
  ])
  const changed = {
    rsvp_form_enabled: false,
    deadline_date: null,
    show_link_on_site: false,
    rsvp_password: 'peonies',
    show_suggestion: false,
    show_help: false,
  }
  expect(settings).toMatchObject(changed)
  await settings.load()
  expect(settings).toMatchObject(changed)
})

it('reloads the settings to find out about a change whose response got lost', async () => {
  let arrives = false
  const lost = () => new Response(null, { status: 504 })
  const { service } = signIn((request): Promise<Response> | Response | undefined => {
    if (request.method !== 'POST') return undefined
    return arrives ? service.fetch(request).then(lost) : lost()
  })
  service.couple.guests.settings.rsvp_password = 'peonies'
  const settings = useRsvpSettingsStore()
  await expect(settings.updatePassword({ password: '' })).rejects.toThrow()
  arrives = true
  await expect(settings.updatePassword({ password: '' })).resolves.toBe(true)
})

it('reads flags in any form', async () => {
  const rsvp_settings = { rsvp_form_enabled: 'true', show_link_on_site: 1, show_help: '0' }
  signIn(() => Response.json({ data: { rsvp_settings } }))
  const settings = useRsvpSettingsStore()
  await settings.load()
  expect(settings).toMatchObject({ rsvp_form_enabled: true, show_link_on_site: true, show_help: false })
})
