import { createPinia, setActivePinia, type StoreGeneric } from 'pinia'
import { expect, it, vi } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { WrongAnswerError } from '@/shell/guards/shape'
import { usePaymentTypeStore } from './payment_type'

type UseStore = (() => StoreGeneric) & { $id: string }

const files = import.meta.glob<Record<string, unknown>>(['./*.ts', '!./*.test.ts', '!./index.ts'], {
  eager: true,
})
const isUseStore = (exported: unknown): exported is UseStore =>
  typeof exported === 'function' && '$id' in exported

const modules = `accounts assistant bank_activity_by_date bridge_thread cart checklist color_categories colors
  contact_info contacts countries countriessupported currencies dash_deals destination_needs detail faqs
  font_categories fonts guest_book item_redemptions items paid_items payment_issues payment_type
  paypal_cp_settings phone premade_covers premiumsetting products purchased registrants registrylinks
  rsvp_contacts rsvp_messages rsvp_questions rsvp_responses rsvp_settings sample_items site site_modules
  site_theme stripe_bank_account stripe_bank_activity stripe_settings style_categories
  style_color_recommendations styles theme_categories themes travel_deals user user_attributes user_images
  user_messages wvgives_for_gc`.split(/\s+/)

it('has every module, each under its file’s name and not loaded yet', () => {
  setActivePinia(createPinia())
  const found = Object.entries(files).map(([file, exports]) => {
    const stores = Object.values(exports).filter(isUseStore)
    expect(stores.map(({ $id }) => `./${$id}.ts`)).toEqual([file])
    expect(stores[0]?.()._ts ?? 0).toBe(0)
    return stores[0]?.$id
  })
  expect(found).toEqual(expect.arrayContaining(modules))
})

/** Loads all stores and returns the names of those that fail. */
async function refusedRecords(): Promise<string[]> {
  const refused: string[] = []
  for (const useStore of Object.values(files).flatMap((exports) =>
    Object.values(exports).filter(isUseStore),
  )) {
    const { ensure } = useStore() as { ensure?: () => Promise<unknown> }
    await ensure?.().catch(() => refused.push(useStore.$id))
  }
  return refused
}

it.each(['settled', 'new', 'classic', 'pounds'] as const)(
  'takes every record of a %s couple',
  async (couple) => {
    signIn(undefined, couple)
    expect(await refusedRecords()).toEqual([])
  },
)

it('takes flags in any form, and odd values in fields that no screen depends on', async () => {
  const oddValues = {
    attribute_value: 1,
    login: 1_798_000_000,
    sort_order: '2',
    destination_id: '3',
    promo_position: '4',
    question_type: 'RATING',
    use_wv_gives: null,
  }
  const { service } = signIn(async (request) => {
    const text = await (await service.fetch(request)).text()
    const reply: unknown = JSON.parse(text, (name, value: unknown) => {
      if (name in oddValues) return oddValues[name as keyof typeof oddValues]
      return typeof value === 'boolean' ? Number(value) : value
    })
    return Response.json(reply)
  })
  expect(await refusedRecords()).toEqual([])
  expect(usePaymentTypeStore()).toMatchObject({ usecash: true, useother: false, use_wv_gives: false })
})

/** Modules that only hold what was loaded have a row here in place of a test file of their own. */
const plainLists = `bridge_thread color_categories colors font_categories fonts registrylinks
  sample_items style_categories style_color_recommendations styles theme_categories themes user_images`.split(
  /\s+/,
)
it.each([...plainLists, 'guest_book', 'premade_covers'])(
  'finds the list %s under its name, and keeps it when an entry lacks its fields',
  async (name) => {
    const answer = vi.fn<() => Response | undefined>()
    signIn(answer)
    const module = Object.values(files[`./${name}.ts`] ?? {}).find(isUseStore)!()
    await module.load()
    answer.mockReturnValue(Response.json({ data: { [name]: [{}] } }))
    await expect(module.load()).rejects.toThrow(WrongAnswerError)
    expect(module[name]).not.toContainEqual({})
    expect(module[name].length).toBeGreaterThan(0)
  },
)
