import { describe, expect, it } from 'vitest'
import { signIn } from '@tests/signIn'
import type { ContactRow } from '@/shell/records/contacts'
import { useAssistantStore } from './assistant'
import { useBridgeThreadStore } from './bridge_thread'
import { useCartStore } from './cart'
import { useColorCategoriesStore } from './color_categories'
import { useColorsStore } from './colors'
import { useContactsStore } from './contacts'
import { useFontCategoriesStore } from './font_categories'
import { useFontsStore } from './fonts'
import { useGuestBookStore } from './guest_book'
import { usePremadeCoversStore } from './premade_covers'
import { useRegistryLinksStore } from './registrylinks'
import { useSiteThemeStore } from './site_theme'
import { useStyleCategoriesStore } from './style_categories'
import { useStyleColorRecommendationsStore } from './style_color_recommendations'
import { useStylesStore } from './styles'
import { useThemeCategoriesStore } from './theme_categories'
import { useThemesStore } from './themes'

const answering = (data: unknown) => signIn(() => Response.json({ data }))

it('loads every record of the settled couple', async () => {
  signIn()
  const cart = useCartStore()
  const filled = {
    assistant: [useAssistantStore(), 'assistant'],
    bridge_thread: [useBridgeThreadStore(), 'bridge_threads'],
    color_categories: [useColorCategoriesStore(), 'color_categories'],
    colors: [useColorsStore(), 'colors'],
    contacts: [useContactsStore(), 'userContacts'],
    font_categories: [useFontCategoriesStore(), 'font_categories'],
    fonts: [useFontsStore(), 'fonts'],
    guest_book: [useGuestBookStore(), 'guest_book'],
    premade_covers: [usePremadeCoversStore(), 'premade_covers'],
    registrylinks: [useRegistryLinksStore(), 'registrylinks'],
    site_theme: [useSiteThemeStore(), 'siteTheme'],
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

describe('the address book', () => {
  it('finds contacts and their groups', () => {
    const book = useContactsStore()
    book.contacts = [['Mia', '', 'mia@example.com', 12]] satisfies ContactRow[]
    book.groups = { 12: { 0: 2, 2: 2, 3: 3 } }
    expect(book.getContactById('12')?.[0]).toBe('Mia')
    expect(book.getContactById(1)).toBeNull()
    expect(book.getDisplayGroupIdsArrayForContact(12)).toEqual(['2', '3'])
    expect(book.getDisplayGroupIdsArrayForContact(13)).toEqual([])
  })

  it('adds, imports and deletes contacts', async () => {
    signIn()
    const book = useContactsStore()
    await book.load()
    const before = book.userContacts.length
    await book.addContactsSpa({
      ...{ fName: 'Ida', lName: 'Stone', email: 'ida@example.com', contactId: '', address: '' },
      ...{ weddingGuest: 1, weddingParty: 0, add: 1, edit: 0 },
    })
    const ida = book.userContacts.at(-1)
    expect(book.getDisplayGroupIdsArrayForContact(ida?.[3] ?? '')).toEqual(['6'])
    await book.importCommaContactList('ida@example.com,bo@example.com')
    expect(book.userContacts).toHaveLength(before + 2)
    await book.deleteContactSpa('bo@example.com')
    await book.deleteSelectedContacts(String(ida?.[3]))
    expect(book.userContacts).toHaveLength(before)
  })

  it('rejects with false when the service refuses or says nothing', async () => {
    answering({ status: 'success' })
    const book = useContactsStore()
    await expect(book.importCommaContactList('a@b.co')).rejects.toBe(false)
    expect(book.userContacts).toEqual([])
  })
})
