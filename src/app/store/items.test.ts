import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import type { RegistryItem } from '@/shell/records/items'
import { useItemsStore } from './items'

const item = (fields: Partial<RegistryItem>) => fields as RegistryItem
const anyAmount = item({ id: 1, numRequested: -1 })

it.each([
  ['the any-amount gift alone', 0, [anyAmount], false],
  ['a gift beside it', 0, [anyAmount, item({ id: 2, numRequested: 3 })], true],
  ['one gift without it', 0, [item({ id: 2, numRequested: 3 })], true],
  ['the list switched off', 1, [], true],
])('tells whether there are any: %s', (_, type, list, hasItems) => {
  const items = useItemsStore()
  items.$patch({ type, items: list })
  expect(items.hasItems).toBe(hasItems)
})

it('finds items by section, without one only when it is null', () => {
  const items = useItemsStore()
  const list = [item({ id: 1, item_section_id: 7 }), item({ id: 2, item_section_id: null }), item({ id: 3 })]
  items.items = list
  expect(items.itemsInSection(7).map(({ id }) => id)).toEqual([1])
  expect(items.itemsWithoutSection.map(({ id }) => id)).toEqual([2])
  expect(items.findById('1' as unknown as number)).toBeUndefined()
  expect(items.itemImage(99)).toContain('/assets/img/items/default.jpg')
})

it('keeps its list when the items of the reply have no id', async () => {
  signIn(() => Response.json({ data: { items: [{ type: 'PRODUCT', numRequested: 1 }] } }))
  await expect(useItemsStore().load()).rejects.toMatchObject({ name: 'WrongAnswerError' })
  expect(useItemsStore().items).toEqual([])
})

it('reads its sections and flags, and items without a price or a picture', async () => {
  const odd = { id: '5', name: 'Kayak', price: '', item_section_id: '7', product_id: '70', image: 'none' }
  const data = {
    items: [odd, { id: 6 }],
    type: '0',
    hasAddedItems: '1',
    item_sections: [{ id: '7', title: null }],
  }
  signIn(() => Response.json({ data }))
  const items = useItemsStore()
  await items.load()
  expect(items).toMatchObject({ useItemList: true, hasAddedItems: true, itemCount: 1 })
  expect(items.item_sections).toEqual([{ id: 7, title: '' }])
  expect(items.itemsInSection(7)).toMatchObject([{ id: 5, price: null, image: null, product_id: 70 }])
})

it('loads anew by itself after all items were deleted', async () => {
  signIn()
  const items = useItemsStore()
  await items.load()
  expect(items.itemCount).toBeGreaterThan(10)
  await items.deleteAllItems()
  await items.ensure()
  expect(items.hasItems).toBe(false)
})
