import { describe, expect, it, vi } from 'vitest'
import { signIn } from '@tests/signIn'
import type { CoupleKind } from '@service/records/profile'
import type { RegistryItem } from '@/shell/records/items'
import type { TravelDeal } from '@/shell/records/deals'
import type { SiteModule } from '@/shell/records/site'
import { useChecklistStore } from './checklist'
import { useDashDealsStore } from './dash_deals'
import { useDetailStore } from './detail'
import { useItemsStore } from './items'
import { usePaidItemsStore } from './paid_items'
import { usePremiumSettingStore } from './premiumsetting'
import { useSampleItemsStore } from './sample_items'
import { useSiteStore } from './site'
import { useSiteModulesStore } from './site_modules'
import { useTravelDealsStore } from './travel_deals'
import { useUserStore } from './user'
import { useUserAttributesStore } from './user_attributes'
import { useUserImagesStore } from './user_images'
import { useUserMessagesStore } from './user_messages'

const item = (fields: Partial<RegistryItem>) => fields as RegistryItem
const anyAmount = item({ id: 1, numRequested: '-1' })

it('loads every record of the settled couple', async () => {
  signIn()
  const modules = [
    useDashDealsStore(),
    useDetailStore(),
    useItemsStore(),
    usePaidItemsStore(),
    usePremiumSettingStore(),
    useSampleItemsStore(),
    useSiteStore(),
    useSiteModulesStore(),
    useTravelDealsStore(),
    useUserAttributesStore(),
    useUserImagesStore(),
    useUserMessagesStore(),
  ]
  await Promise.all(modules.map((module) => module.load()))
  expect(modules.filter(({ _ts }) => _ts === 0).map(({ $id }) => $id)).toEqual([])
  expect(useItemsStore().itemCount).toBeGreaterThan(10)
  expect(useUserMessagesStore().messageKeys).toEqual(['THANK_YOU_NOTES'])
})

describe('registry items', () => {
  it.each([
    ['the any-amount gift alone', 0, [anyAmount], false],
    ['a gift beside it', 0, [anyAmount, item({ id: 2, numRequested: 3 })], true],
    ['one gift without it', 0, [item({ id: 2, numRequested: 3 })], true],
    ['the list switched off', 1, [], true],
  ])('tell whether there are any: %s', (_, type, list, hasItems) => {
    const items = useItemsStore()
    items.$patch({ type, items: list })
    expect(items.hasItems).toBe(hasItems)
  })

  it('are found by section, without one only when it is null', () => {
    const items = useItemsStore()
    const list = [
      item({ id: 1, item_section_id: 7 }),
      item({ id: 2, item_section_id: null }),
      item({ id: 3 }),
    ]
    items.items = list
    expect(items.items_in_section(7).map(({ id }) => id)).toEqual([1])
    expect(items.items_without_section.map(({ id }) => id)).toEqual([2])
    expect(items.findById('1' as unknown as number)).toBeUndefined()
    expect(items.itemImage(99)).toContain('/assets/img/items/default.jpg')
  })
})

describe('wedding details', () => {
  it('keep drafts and published places apart, and empty what a later reply leaves out', async () => {
    const { service } = signIn()
    const detail = useDetailStore()
    Object.assign(service.couple.detail, { ccity: 'Lagos', draft_ccity: 'Faro', rname: 'Old Mill' })
    await detail.load()
    expect([detail.ceremony_detail.city, detail.draft_ceremony_detail.city, detail.draft_ccity]).toEqual(['Lagos', 'Faro', 'Faro']) // prettier-ignore
    expect(detail.reception_detail.name).toBe('Old Mill')
    expect(detail.draft_reception_detail.name).not.toBe('Old Mill')

    const reply: Partial<typeof service.couple.detail> = service.couple.detail
    delete reply.rname
    delete reply.date_coming_soon
    await detail.load()
    expect(detail.reception_detail.name).toBeNull()
    expect(detail.date_coming_soon).toBeNull()
  })

  it.each([
    ['Coming Soon', false],
    ['Azores', true],
    [null, false],
  ])('count the destination %s as set: %s', (destination, isSet) => {
    const detail = useDetailStore()
    detail.destination = destination
    expect(detail.honeymoonDestination).toBe(isSet)
  })
})

describe('website sections', () => {
  const section = (id: number, display_order: number) => ({ id, display_order }) as SiteModule

  it('change places, and the one in the way steps aside', () => {
    const modules = useSiteModulesStore()
    modules.site_modules = [section(3, 2), section(7, 3), section(9, 4)]
    modules.reorder({ id: 7, display_order: 2, direction: 'up' })
    expect(modules.siteModules.map(({ id }) => id)).toEqual([7, 3, 9])
  })

  it('save a draft only, and keep it when an older list arrives later', async () => {
    let release: () => void = () => undefined
    const { requests, service } = signIn((request) => {
      const isFirst = request.url.endsWith('get-modules') && requests.length === 1
      return isFirst ? answerLate(request) : undefined
    })
    async function answerLate(request: Request) {
      const old = await service.fetch(request)
      await new Promise<void>((resolve) => (release = resolve))
      return old
    }
    const modules = useSiteModulesStore()
    const greeting = service.couple.website.modules[1]!
    modules.site_modules = structuredClone(service.couple.website.modules)
    const loading = modules.load()
    await vi.waitFor(() => expect(requests).toHaveLength(1))
    await modules.save({ id: greeting.id, draft_module_data: { greeting_message: 'Hello!' } })
    release()
    await loading
    expect(modules.greeting?.draft_module_data?.greeting_message).toBe('Hello!')
    expect(modules.greeting?.module_data?.greeting_message).not.toBe('Hello!')
    expect(JSON.parse(requests.find(({ method }) => method === 'PUT')!.body)).toEqual({
      draft_module_data: { greeting_message: 'Hello!' },
    })
  })

  it('are hidden for a registry-only page, whose site is loaded first', async () => {
    signIn()
    const modules = useSiteModulesStore()
    await modules.toggleVisibility(true)
    const shown = modules.siteModules.filter(({ draft_hidden }) => !draft_hidden)
    expect(shown.map(({ module_key }) => module_key)).toEqual(['COVER', 'REGISTRY_ITEMS', 'DONATIONS'])
  })

  it('stay as they were when the list is malformed', async () => {
    signIn(() => Response.json({ data: [] }))
    await expect(useSiteModulesStore().load()).rejects.toThrow('a list of sections')
    expect(useSiteModulesStore().site_modules).toEqual([])
  })
})

describe('the checklist', () => {
  it.each<[CoupleKind, number]>([
    ['new', 10],
    ['halfway', 40],
    ['settled', 100],
    ['classic', 100],
  ])('shows how far a %s couple is', async (kind, progress) => {
    signIn(undefined, kind)
    const checklist = useChecklistStore()
    await Promise.all([useUserStore().load(), checklist.load()])
    expect(checklist.progressValue).toBe(progress)
  })

  it('fails when one of its modules does, and loads only what is missing the next time', async () => {
    let isBroken = true
    const { requests } = signIn(({ url }) =>
      isBroken && url.endsWith('/details') ? new Response('', { status: 404 }) : undefined,
    )
    const checklist = useChecklistStore()
    await expect(checklist.load()).rejects.toMatchObject({ status: 404 })
    expect(checklist._ts).toBe(0)
    await vi.waitFor(() => expect(useRemaining()).toBe(1))
    isBroken = false
    requests.length = 0
    await checklist.ensure()
    expect(requests.map(({ path }) => path.split('/').at(-1))).toEqual(['details'])

    function useRemaining() {
      const modules = [
        useItemsStore(),
        useDetailStore(),
        useUserAttributesStore(),
        useSiteModulesStore(),
        useUserImagesStore(),
      ]
      return modules.filter(({ _ts }) => _ts === 0).length
    }
  })
})

describe('travel deals', () => {
  const deal = (id: number, fields: Partial<TravelDeal> = {}) =>
    ({
      id,
      title: `Deal ${id}`,
      description: '',
      destination_id: 5,
      travel_type_id: 2,
      ...fields,
    }) as TravelDeal

  it.each([
    ['no filter', {}, [12, 1], 13],
    ['a region as text', { region: '5' }, [12], 12],
    ['a type as text, which fits no number', { type: '2' }, [], 0],
    ['a search with blanks around it', { searchTerm: ' Bali ' }, [1], 1],
    ['a search of two letters', { searchTerm: 'zz ' }, [12, 1], 13],
    ['smaller pages', { region: 5, paginationCount: 5 }, [5, 5, 2], 12],
  ])('are cut into pages: %s', (_, filters, sizes, count) => {
    const deals = useTravelDealsStore()
    const list = Array.from({ length: 12 }, (_, index) => deal(index + 1))
    deals.travelDeals = [...list, deal(13, { description: 'Sunny bali', destination_id: 1 })]
    deals.setupPagination(filters)
    expect(deals.pages.map((page) => page.deals.length)).toEqual(sizes)
    expect(deals.numberOfDeals).toBe(count)
    expect(deals.currentPage(9)).toEqual(deals.currentPage(0))
  })

  it('keep the chosen filter when they arrive after it', async () => {
    signIn()
    const deals = useTravelDealsStore()
    deals.setupPagination({ region: 4 })
    await deals.load()
    expect(new Set(deals.currentPage(0).deals.map(({ destination_id }) => destination_id))).toEqual(
      new Set([4]),
    )
  })
})
