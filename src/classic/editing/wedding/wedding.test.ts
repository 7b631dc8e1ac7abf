import userEvent from '@testing-library/user-event'
import { fireEvent, render, screen } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import type { CoupleKind } from '@service/records/profile'
import { ceremonyIn, changeWedding } from '@service/records/facts'
import { sectionOf } from '@service/records/website'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { reloadUserData } from '../../shell/start/appData'
import DateLocation from './DateLocation.vue'

const field = (label: string, place = 0) => screen.getAllByLabelText<HTMLInputElement>(label)[place]!
const set = (label: string, value: string, place?: number) => fireEvent.update(field(label, place), value)
const tick = (label: string) => userEvent.click(screen.getByLabelText(label))
const press = () => userEvent.click(screen.getByRole('button', { name: 'Save' }))

function open(couple?: CoupleKind, options?: Parameters<typeof openClassicPage>[1]) {
  const page = openClassicPage(couple, options)
  render(DateLocation)
  const fields = () => Object.fromEntries(new URLSearchParams(page.sent('wedding_details').at(-1)?.body))
  return { ...page, fields }
}

it('saves date and places for the website and every other screen', async () => {
  const { service } = open()
  expect(screen.getByRole('button', { name: 'Save' })).toHaveProperty('disabled', true)
  await set('Wedding date', '2031-05-04')
  await set('City', 'Carmel')
  await tick('Show the reception on our page')
  await press()
  await screen.findByText('Changes saved')
  const { detail, website } = service.couple
  expect(detail).toMatchObject({
    date: '2031-05-04',
    draft_date: '2031-05-04',
    ccity: 'Carmel',
    rcity: 'Monterey',
  })
  expect(detail).toMatchObject({
    cregionid: 'CA',
    draft_cregionname: 'California',
    ccountryname: 'United States',
  })
  expect(sectionOf(website, 'RECEPTION_LOCATION')).toMatchObject({ hidden: true, draft_hidden: true })
  expect(App.userData).toMatchObject({ wedding_date_str: 'May 4, 2031' })
  expect(screen.getByRole('button', { name: 'Save' })).toHaveProperty('disabled', true)
})

it('asks for a region of the new country, and keeps none of the old one', async () => {
  const { sent, fields } = open()
  await set('Country', 'CA')
  expect(field('State or region').value).toBe('')
  await press()
  expect(sent('wedding_details')).toEqual([])
  expect(field('State or region').getAttribute('aria-invalid')).toBe('true')
  await set('Country', '--')
  await set('Name of the country', 'Atlantis')
  await set('State or region', 'Deep')
  await press()
  await screen.findByText('Changes saved')
  expect(fields()).toMatchObject({
    ccountry: '--',
    cregion: '',
    cregionname: 'Deep',
    ccountryname: 'Atlantis',
  })
})

it('tells guests of a change of plans, and takes it back', async () => {
  const { service, fields } = open()
  const before = field('Wedding date').value
  await tick('Our plans have changed')
  await set('New wedding date', '2031-05-04')
  await press()
  expect(field('Note to your guests').getAttribute('aria-invalid')).toBe('true')
  await set('Note to your guests', 'A little later')
  await press()
  await screen.findByText('Changes saved')
  const section = () => sectionOf(service.couple.website, 'WEDDING_DATE').module_data
  expect(section()).toMatchObject({
    has_change_of_plans: true,
    original_date: before,
    note_to_guests: 'A little later',
  })
  await tick('Our plans have changed')
  await press()
  await screen.findByText('Changes saved')
  expect(fields()).toMatchObject({
    use_change_of_plans: 'false',
    old_date: before,
    wedding_date: '2031-05-04',
  })
  expect([section()?.has_change_of_plans, App.userData.change_of_plans?.deleted]).toEqual([false, true])
})

it('keeps the reception where the ceremony is while that is ticked', async () => {
  const { fields } = open('new')
  await set('Wedding date', '2031-05-04')
  await set('Country', 'PT')
  await set('City', 'Faro')
  await set('State or region', 'Algarve')
  expect(screen.getAllByLabelText('City')).toHaveLength(1)
  await tick('In the same place as the ceremony')
  expect(field('City', 1).value).toBe('Faro')
  await set('City', 'Lagos')
  await press()
  await screen.findByText('Changes saved')
  expect(fields()).toMatchObject({ ceremony_city: 'Lagos', reception_city: 'Faro', rregionname: 'Algarve' })
})

it('suggests the ceremony’s town for the reception, and saves what it shows', async () => {
  const setDirty = vi.spyOn(router, 'setDirty').mockReturnValue()
  const { service } = open('halfway')
  const towns = () => [service.couple.detail.ccity, service.couple.detail.rcity]
  const save = async () => {
    await press()
    await screen.findByText('Changes saved')
    expect(screen.getByRole('button', { name: 'Save' })).toHaveProperty('disabled', true)
  }
  expect(field('City', 1).value).toBe('Monterey')
  expect(screen.getByRole('button', { name: 'Save' })).toHaveProperty('disabled', false)
  // Leaving asks only about what was typed.
  expect(setDirty).not.toHaveBeenCalledWith(true, expect.anything())
  await set('Wedding date', '2031-05-04')
  expect(setDirty).toHaveBeenLastCalledWith(true, expect.anything())
  await save()
  expect(setDirty).toHaveBeenLastCalledWith(false, expect.anything())
  expect(towns()).toEqual(['Monterey', 'Monterey'])

  // The reception stays a place of its own, and an empty one stays empty.
  await set('City', 'Carmel')
  await save()
  expect(towns()).toEqual(['Carmel', 'Monterey'])
  await set('City', '', 1)
  await set('Country', '0', 1)
  await save()
  await set('City', 'Big Sur')
  await save()
  expect(field('City', 1).value).toBe('')
  expect(towns()).toEqual(['Big Sur', null])
})

it('suggests the new town if the ceremony moves, and keeps a reception that was edited', async () => {
  const { service } = open('halfway')
  await set('City', 'Carmel')
  expect(field('City', 1).value).toBe('Carmel')
  await set('City', 'Big Sur', 1)
  await set('City', 'Salinas')
  await press()
  await screen.findByText('Changes saved')
  expect(service.couple.detail).toMatchObject({ ccity: 'Salinas', rcity: 'Big Sur' })
})

it('suggests a region that is not in the list, too', async () => {
  const { service } = openClassicPage('halfway')
  changeWedding(service.couple, ceremonyIn('Bath', 'Somerset', 'GB'))
  await reloadUserData()
  render(DateLocation)
  await press()
  await screen.findByText('Changes saved')
  expect(service.couple.detail).toMatchObject({ rcity: 'Bath', rregionname: 'Somerset', rcountryid: 'GB' })
})

it('changes the city of a place without a region', async () => {
  const { service } = openClassicPage()
  changeWedding(service.couple, ceremonyIn('Porto', '', 'PT'))
  await reloadUserData()
  render(DateLocation)
  expect(field('State or region').value).toBe('')
  await set('City', 'Lisbon')
  await press()
  await screen.findByText('Changes saved')
  expect(service.couple.detail).toMatchObject({ ccity: 'Lisbon', cregionname: null, ccountryid: 'PT' })
  await set('Country', 'DE')
  await press()
  expect(field('State or region').getAttribute('aria-invalid')).toBe('true')
})

it.each([
  [true, 'Changes saved'],
  [false, 'Your changes were not saved. Please try again.'],
])('shows the result of a save whose response got lost (made: %s)', async (isMade, message) => {
  const page = open('settled', {
    async answer(request) {
      if (request.method !== 'POST') return undefined
      if (isMade) await page.service.fetch(request.clone())
      return new Response('', { status: 502 })
    },
  })
  await set('Wedding date', '2031-05-04')
  await set('Country', 'DE')
  await set('City', 'Munich')
  await set('State or region', 'Bavaria')
  await press()
  await screen.findByText(message)
  expect(field('Wedding date').value).toBe('2031-05-04')
  expect(field('State or region').value).toBe('Bavaria')
})

it('saves a change of plans without a note that was announced on the website, and says what else is missing', async () => {
  const { service } = openClassicPage('settled', {
    userData: { change_of_plans: { old_date: '2031-01-02', message: '', deleted: false } },
  })
  const section = sectionOf(service.couple.website, 'WEDDING_DATE')
  for (const content of [section.module_data, section.draft_module_data])
    Object.assign(content!, { has_change_of_plans: true, original_date: '2031-01-02', note_to_guests: '' })
  render(DateLocation)
  await set('City', '')
  await press()
  screen.getByText('Please fill this in.')
  await set('City', 'Carmel')
  await press()
  await screen.findByText('Changes saved')
  expect(service.couple.detail.ccity).toBe('Carmel')
})
