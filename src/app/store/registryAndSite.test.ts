import { describe, expect, it, vi } from 'vitest'
import { signIn } from '@tests/signIn'
import type { SiteModule } from '@/shell/records/site'
import { usePaidItemsStore } from './paid_items'
import { useSiteStore } from './site'
import { useSiteModulesStore } from './site_modules'
import { useUserImagesStore } from './user_images'

it('loads every record of the settled couple', async () => {
  signIn()
  const modules = [usePaidItemsStore(), useSiteStore(), useSiteModulesStore(), useUserImagesStore()]
  await Promise.all(modules.map((module) => module.load()))
  expect(modules.filter(({ _ts }) => _ts === 0).map(({ $id }) => $id)).toEqual([])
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
