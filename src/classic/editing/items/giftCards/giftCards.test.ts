import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { addItem, giftCard } from '@service/records/registry'
import { openClassicPage } from '@tests/support/classicPage'
import type { RegistryGiftCardBrand } from '@/shell/records/regitems'
import { App } from '../../../shell/app'
import { router } from '../../../shell/navigation/router'
import RegistryItemsEditItem from '../editor/RegistryItemsEditItem.vue'
import RegistryItemsAddGC from './RegistryItemsAddGC.vue'

const gotoHash = vi.fn<typeof router.gotoHash>()
const replaceHash = vi.fn<typeof router.replaceHash>()

beforeEach(() => {
  vi.spyOn(router, 'gotoHash').mockImplementation(gotoHash.mockReset())
  vi.spyOn(router, 'replaceHash').mockImplementation(replaceHash.mockReset())
})

const named = (text: RegExp) => screen.getAllByRole('button', { name: text })
const brandsOnRegistry = () => App.userData.regitems.giftcardBrands.filter(({ itemid }) => itemid).length

it('adds several brands side by side, each once, and says when one was refused', async () => {
  const refusal = Response.json({ message: 'Sold out.' }, { status: 422 })
  const { sent } = openClassicPage('settled', {
    answer: async (request) => ((await request.clone().text()).endsWith('brandid=304') ? refusal : undefined),
  })
  render(RegistryItemsAddGC)
  const before = brandsOnRegistry()
  await userEvent.dblClick(named(/Add: Fern/)[0]!)
  await userEvent.click(named(/Add: Paper/)[0]!)
  await userEvent.click(named(/Add: Salt/)[0]!)
  await screen.findByText('Sold out.')
  await vi.waitFor(() => expect(named(/^Added/)).toHaveLength(before + 2))
  expect([sent('add-gift-card-by-brand').length, brandsOnRegistry()]).toEqual([3, before + 2])
  expect(named(/Add: Salt/)).toHaveLength(1)
})

it('does not add a gift card again that the partner has just added', async () => {
  const { sent, service } = openClassicPage()
  render(RegistryItemsAddGC)
  const { id, brand, friendlyname } = App.userData.regitems.giftcardBrands.find(({ itemid }) => !itemid)!
  const before = brandsOnRegistry()
  addItem(service.couple.registry, giftCard(friendlyname, { id: Number(id), brand_group: brand }))
  await userEvent.click(named(new RegExp(`Add: ${friendlyname}`))[0]!)
  await vi.waitFor(() => expect(named(/^Added/)).toHaveLength(before + 1))
  expect(sent('add-gift-card-by-brand')).toEqual([])
})

it('shortens a long name, and lists "Other" last', () => {
  const { service } = openClassicPage()
  expect(service.couple.registry.items.length).toBeGreaterThan(0)
  const [brand] = App.userData.regitems.giftcardBrands as [RegistryGiftCardBrand]
  const changes = {
    friendlyname: 'The Large Red Tea Kettles',
    product_categories: ['Travel', 'Other', 'Art'],
  }
  App.userData.regitems.giftcardBrands = [{ ...brand, ...changes }]
  render(RegistryItemsAddGC)
  expect(screen.getByText('The Large Red Tea Kettles...')).toBeTruthy()
  const options = screen.getAllByRole('option').map(({ textContent }) => textContent)
  expect(options).toEqual(['All', 'Art', 'Travel', 'Other'])
})

it('sells gift cards to couples in US dollars only', async () => {
  openClassicPage('pounds')
  render(RegistryItemsAddGC)
  expect(screen.queryAllByRole('listitem')).toEqual([])
  await userEvent.click(screen.getByRole('button', { name: 'Go Back' }))
  expect(gotoHash).toHaveBeenCalledExactlyOnceWith('edit/regitems')
})

it('saves the couple’s own description of a gift card, and removes the card from the registry', async () => {
  const { service } = openClassicPage()
  vi.stubGlobal('confirm', () => true)
  const card = App.userData.regitems.list.find(({ brandid }) => brandid)!
  const stored = () => service.couple.registry.items.find(({ id }) => id === card.id)
  router.argument = String(card.id)
  const { unmount } = render(RegistryItemsEditItem)
  const save = screen.getByRole<HTMLButtonElement>('button', { name: 'Save' })
  expect(save.disabled).toBe(true)
  await userEvent.type(screen.getByRole('textbox'), ' For the bowls!')
  await userEvent.click(save)
  await screen.findByText('Changes saved')
  expect(stored()?.description).toMatch(/For the bowls!$/)
  await vi.waitFor(() => expect(replaceHash).toHaveBeenCalledExactlyOnceWith('edit/regitems'))
  unmount()

  const before = brandsOnRegistry()
  render(RegistryItemsEditItem)
  await userEvent.click(screen.getByRole('button', { name: 'Delete' }))
  await screen.findByText('Deleted')
  expect([stored(), brandsOnRegistry()]).toEqual([undefined, before - 1])
})
