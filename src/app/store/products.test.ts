import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { WrongAnswerError } from '@/shell/guards/shape'
import { useProductsStore } from './products'

it('narrows a group of brands to a category', async () => {
  signIn()
  const store = useProductsStore()
  await store.load()
  expect(store.filterByCategories(1, null).length).toBeGreaterThan(1)
  expect(store.filterByCategories(1, 3)).toEqual([])
})

it('refuses a catalogue without the balance, which would show as an empty wallet', async () => {
  signIn(() => Response.json({ data: { products: [], display_categories: [], product_categories: [] } }))
  await expect(useProductsStore().load()).rejects.toThrow(WrongAnswerError)
})

it('reads brands that lack a part, and leaves out those without a code', async () => {
  const card = { id: '1', brand: 'REI', price_type: 'RANGE' }
  const products = [
    { ...card, display_category: '3', product_categories: null },
    { ...card, id: 2, friendlyname: 'REI', display_category: [], images: [{ uri: null }] },
    { id: 3 },
  ]
  signIn(() => Response.json({ data: { available_balance: '20.50', products } }))
  const store = useProductsStore()
  await store.load()
  expect(store.available_balance).toBe(20.5)
  expect(store.products).toMatchObject([
    { id: 1, friendlyname: '', images: [], display_category: [3], product_categories: [] },
    { id: 2, display_category: [], images: [] },
  ])
  expect(store.filterByCategories(3, null)).toHaveLength(1)
})
