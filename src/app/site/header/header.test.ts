import { fireEvent, screen, waitFor } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import type { Couple } from '@service/records/couple'
import { sectionOf } from '@service/records/website'
import { dialog, press, showShop } from '@tests/support/areas/shop'

const menu = () =>
  [...document.querySelectorAll('header nav :is(a, button)')]
    .map(({ textContent }) => textContent.trim())
    .join(', ')
const anniversary = ({ website }: Couple) =>
  Object.assign(website.site, { life_event: 'ANNIVERSARY', milestone: 1 })

function withoutItemsAndUpdates({ registry, websiteExtras }: Couple) {
  registry.items = []
  websiteExtras.bridge_thread = []
}

it.each<[string, (couple: Couple) => void]>([
  ['Top, Wedding Info, Registry, Honeymoon, Updates, Guest Book, RSVP', () => {}],
  ['Top, Vow Renewal, Registry, Anniversary Trip, Updates, Guest Book, RSVP', anniversary],
  ['Top, Wedding Info, Honeymoon, Guest Book, RSVP', withoutItemsAndUpdates],
  [
    'Top, Wedding Info, Gift Any Amount, Honeymoon, Updates, Guest Book, RSVP',
    ({ website }) => (sectionOf(website, 'REGISTRY_ITEMS').hidden = true),
  ],
])('has the menu %s', async (entries, change) => {
  await showShop({ change })
  await waitFor(() => expect(menu()).toBe(entries))
})

it('moves the focus to the section', async () => {
  await showShop()
  await press('Guest Book', screen)
  expect(document.activeElement?.textContent).toBe('Guest Book')
  expect(document.activeElement?.tagName).toBe('H2')
})

it('celebrates the years of an anniversary, which the couple can change', async () => {
  const { sent } = await showShop({ as: 'couple', change: anniversary })
  expect(screen.getByRole('banner').textContent).not.toContain('Monterey')
  screen.getByText('Celebrating 1 Year')
  const save = async (years: string) => {
    await fireEvent.update(dialog().getByLabelText('Milestone'), years)
    await press('Save')
  }
  await press('Edit Milestone', screen)
  for (const years of ['0', '', '1']) await save(years)
  await vi.waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
  expect(sent('/milestone')).toEqual([])

  await press('Edit Milestone', screen)
  await save('25')
  await screen.findByText('Milestone changes saved')
  screen.getByText('Celebrating 25 Years')
})
