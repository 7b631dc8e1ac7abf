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
