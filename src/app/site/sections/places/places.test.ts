/*
 * Tests the ceremony and reception sections, both as guests read them and as the couple edits
 * them. Stored places are prepared with changeWedding, whose field names start with c for the
 * ceremony and r for the reception. The dialog tests wait for an option of the country list to
 * appear before they touch country or region, because that list is loaded separately.
 */
import { fireEvent, screen } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { changeWedding } from '@service/records/facts'
import { cancel, section, showWebsite } from '@tests/support/areas/website'

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))
const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label)
/**
 * Either a select or a text input, depending on the country, which is why the tests also compare
 * its tagName.
 */
const region = () => field('State / Province / County')

it('leads guests to a place that has a street, and leaves out a region that is a number', async () => {
  await showWebsite({
    as: 'guest',
    change: (couple) => changeWedding(couple, { cline1: '1 A & B Road', rline1: null, rregionname: '12' }),
  })
  const map = section('WEDDING_LOCATION').getByRole<HTMLAnchorElement>('link', { name: 'View Map' })
  // An unencoded & would end the parameter, and q would be just "1 A ".
  expect(new URL(map.href).searchParams.get('q')).toBe('1 A & B Road,Monterey,CA,US')
  section('WEDDING_LOCATION').getByText('Monterey, California, US')
  section('RECEPTION_LOCATION').getByText('Monterey, United States')
  // The reception has lost its street (rline1 is null), so it gets no map link.
  expect(section('RECEPTION_LOCATION').queryByRole('link')).toBeNull()
})

it('shows a country that has no code, with and without a region', async () => {
  const country = (letter: string) => ({ [`${letter}countryid`]: null, [`${letter}countryname`]: 'Kosovo' })
  await showWebsite({
    as: 'guest',
    change: (couple) =>
      changeWedding(couple, { ...country('c'), ...country('r'), rregionname: null, rcity: 'Prizren' }),
  })
  section('WEDDING_LOCATION').getByText('Monterey, California, Kosovo')
  section('RECEPTION_LOCATION').getByText('Prizren, Kosovo')
})

it('offers the regions of the chosen country, or a free field', async () => {
  await showWebsite()
  await press('Edit Ceremony Location')
  await screen.findByRole('option', { name: 'Portugal' })
  expect([region().tagName, region().value]).toEqual(['SELECT', 'California'])
  await fireEvent.update(field('Country'), 'CA')
  // California does not belong to the new country, so the choice is cleared instead of being
  // carried over.
  expect([region().tagName, region().value]).toEqual(['SELECT', ''])
  screen.getByRole('option', { name: 'Select One...' })
  await fireEvent.update(field('Country'), 'PT')
  // This country has no list of regions. The country code fills the free field, and townLine
  // leaves out a region that equals the country code.
  expect([region().tagName, region().value]).toEqual(['INPUT', 'PT'])
  await fireEvent.update(field('Country'), 'US')
  // Returning to the stored country brings the stored region back.
  expect([region().tagName, region().value]).toEqual(['SELECT', 'California'])
  await cancel()
  await press('Edit Ceremony Location')
  expect([field('Country').value, region().value]).toEqual(['US', 'California'])
})

it('saves the place of an anniversary’s celebration as the reception, once it has a city', async () => {
  const { sent } = await showWebsite({ change: ({ website }) => (website.site.life_event = 'ANNIVERSARY') })
  await fireEvent.click(section('RECEPTION_LOCATION').getByRole('button', { name: 'Edit' }))
  screen.getByRole('dialog', { name: 'Edit Celebration Location' })
  await screen.findByRole('option', { name: 'Portugal' })
  // A blank counts as no city, and the trailing blank typed below must be trimmed from both page
  // and request.
  await fireEvent.update(field('City'), ' ')
  await press('Save')
  screen.getByText('Please enter city')
  await fireEvent.update(field('City'), 'Carmel ')
  await press('Save')
  await screen.findByText('Celebration Location changes saved')
  section('RECEPTION_LOCATION').getByText('Carmel, California, US')
  // Just the wording depends on the occasion; a celebration is still saved through the reception's
  // address.
  expect(sent('update-reception')).toEqual([
    {
      name: 'The Boathouse',
      countryCode: 'US',
      address1: '3 Harbour Walk',
      address2: null,
      city: 'Carmel',
      province: 'CA',
      postalCode: '93940',
    },
  ])
})

// The columns are the stored region and the province that the save must send: the name if the list
// has no abbreviation, the bare id if there is no name, and null for '0'.
it.each([
  ['whose list has no abbreviation', { cregionid: '5', cregionname: 'California' }, 'California'],
  ['without a name', { cregionid: '77', cregionname: null }, '77'],
  ['that is none', { cregionid: '0', cregionname: null }, null],
])('keeps a region %s when only the name of the place is edited', async (_, place, province) => {
  const { sent } = await showWebsite({
    change: (couple) => changeWedding(couple, place),
    async answer(request) {
      if (!request.url.endsWith('/countries')) return undefined
      // The second parameter of map is the index, so California gets the id 0 and Oregon 1. The
      // stored id 5 is therefore not in the list, and the region '0' must not be taken for
      // California.
      const regions = ['California', 'Oregon'].map((regionname, regionid) => ({
        regionid,
        regionname,
        abbr: null,
      }))
      return Response.json({
        data: { countries: [{ countryid: 'US', countryname: 'United States', regions }] },
      })
    },
  })
  await press('Edit Ceremony Location')
  await screen.findByRole('option', { name: 'Oregon' })
  await fireEvent.update(field('Name'), 'The Old Mill')
  await press('Save')
  await screen.findByText('Wedding Location changes saved')
  expect(sent('update-ceremony')).toMatchObject([{ name: 'The Old Mill', province }])
})
