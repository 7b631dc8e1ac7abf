import { expect, it } from 'vitest'
import { signIn } from '@tests/signIn'
import { useAssistantStore } from './assistant'
import { useCartStore } from './cart'
import { useColorCategoriesStore } from './color_categories'
import { useColorsStore } from './colors'
import { useFontCategoriesStore } from './font_categories'
import { useFontsStore } from './fonts'
import { useGuestBookStore } from './guest_book'
import { usePremadeCoversStore } from './premade_covers'
import { useRegistryLinksStore } from './registrylinks'
import { useStyleCategoriesStore } from './style_categories'
import { useStyleColorRecommendationsStore } from './style_color_recommendations'
import { useStylesStore } from './styles'
import { useThemeCategoriesStore } from './theme_categories'
import { useThemesStore } from './themes'

it('loads every record of the settled couple', async () => {
  signIn()
  const cart = useCartStore()
  const filled = {
    assistant: [useAssistantStore(), 'assistant'],
    color_categories: [useColorCategoriesStore(), 'color_categories'],
    colors: [useColorsStore(), 'colors'],
    font_categories: [useFontCategoriesStore(), 'font_categories'],
    fonts: [useFontsStore(), 'fonts'],
    guest_book: [useGuestBookStore(), 'guest_book'],
    premade_covers: [usePremadeCoversStore(), 'premade_covers'],
    registrylinks: [useRegistryLinksStore(), 'registrylinks'],
    style_categories: [useStyleCategoriesStore(), 'style_categories'],
    style_color_recommendations: [useStyleColorRecommendationsStore(), 'style_color_recommendations'],
    styles: [useStylesStore(), 'styles'],
    theme_categories: [useThemeCategoriesStore(), 'theme_categories'],
    themes: [useThemesStore(), 'themes'],
  } as const
  await Promise.all([cart.load(), ...Object.values(filled).map(([module]) => module.load())])
  for (const [id, [module, getter]] of Object.entries(filled)) {
    expect(module.$id).toBe(id)
    expect(module._ts, id).toBeGreaterThan(0)
    expect(Object.keys((module as unknown as Record<string, object>)[getter] ?? {}), id).not.toEqual([])
  }
  expect(cart._ts).toBeGreaterThan(0)
})

it('forgets a contact person that was removed', async () => {
  const { service } = signIn()
  const assistant = useAssistantStore()
  await assistant.load()
  expect([assistant.hasContactPerson, assistant.email]).toEqual([true, 'nina@example.com'])
  service.couple.websiteExtras.assistant = null
  await assistant.load()
  expect([assistant.hasContactPerson, assistant.email]).toEqual([false, null])
})
