import { defineStore } from 'pinia'
import { computed, reactive, shallowRef } from 'vue'
import { CANNOT_TELL, NO_TRACE } from '@/shell/changes/confirmed'
import { onceMade } from '@/shell/changes/onceMade'
import { orderSaver } from '@/shell/changes/savedOrder'
import { holdsFields } from '@/shell/changes/traces'
import { isLookup, listOf, readAs } from '@/shell/guards/shape'
import {
  isSiteModule,
  type SiteModule,
  type SiteModuleContents,
  type SiteModuleKey,
  type WeddingDateModuleData,
} from '@/shell/records/site'
import { sendChange } from '../requests/changes'
import { takingTurns } from '@/shell/changes/takingTurns'
import { ownRecord, useResource } from '../requests/useResource'
import { useDetailStore } from './detail'
import { useSiteStore } from './site'

export type Direction = 'up' | 'down'

type Draft<Key extends SiteModuleKey> = SiteModuleContents[Key]
/** The fields to replace. Pass a function if they depend on the draft, which earlier saves may still change. */
export type DraftChange<Key extends SiteModuleKey> = Draft<Key> | ((draft: Draft<Key>) => Draft<Key>)

const SECTIONS = '/users/resources/site-modules'

/** The sections that "Registry Only" does not hide. */
const ALWAYS_SHOWN = ['COVER', 'DONATIONS', 'REGISTRY_ITEMS']

const canBeHidden = ({ module_key }: SiteModule) => !ALWAYS_SHOWN.includes(module_key)

const isSectionList = listOf(isSiteModule)

/** The sections of the couple's website. */
export const useSiteModulesStore = defineStore('site_modules', () => {
  const saved = shallowRef<SiteModule[]>([])
  // Visibility that is being saved, by section. Like the moves, it is kept apart from the saved sections, so that
  // nothing has to be reverted after an error, and a reload does not hide it.
  const hiding = reactive(new Map<number, boolean>())
  const queues = new Map<number, ReturnType<typeof takingTurns>>()

  const resource = useResource('site_modules', saved, {
    path: ownRecord('get-modules'),
    store(reply) {
      const sections = readAs<SiteModule[]>(reply, isSectionList, 'a list of sections')
      // Without a draft, or with an empty one, the couple edits what is published.
      saved.value = sections.map((one) => ({
        ...one,
        draft_module_data:
          Object.keys(one.draft_module_data ?? {}).length > 0 ? one.draft_module_data : one.module_data,
      }))
    },
  })

  const savedOrder = () =>
    [...saved.value].sort((one, other) => one.display_order - other.display_order).map(({ id }) => id)

  const moves = orderSaver(resource.loadAnew, savedOrder, async (ids) => {
    const updated_modules = ids.map((id, place) => ({ id, display_order: place + 1 }))
    const isMade = () => String(savedOrder()) === String(ids)
    await sendChange(
      `${SECTIONS}/reorder`,
      { updated_modules },
      { ifLost: { reload: resource.load, isMade } },
    )
    saved.value = saved.value.map((one) => ({ ...one, display_order: ids.indexOf(one.id) + 1 }))
  })()

  const siteModules = computed(() =>
    moves.applyTo(savedOrder()).map((id) => {
      const one = savedAs(id)!
      return { ...one, draft_hidden: hiding.get(id) ?? one.draft_hidden }
    }),
  )

  const section = <Key extends SiteModuleKey>(key: Key) =>
    computed(() => siteModules.value.find((one): one is SiteModule<Key> => one.module_key === key))

  const savedAs = (id: number) => saved.value.find((one) => one.id === id)

  function update(id: number, fields: Partial<SiteModule>): void {
    saved.value = saved.value.map((one) => (one.id === id ? { ...one, ...fields } : one))
  }

  /**
   * The server stores the date and the places with the wedding's details, and includes them in the sections and in
   * the site's record.
   */
  const reloadDetailsAndModulesStore = () =>
    Promise.all([useDetailStore().refresh(), useSiteStore().refresh(), resource.refresh()])

  /**
   * Changes one section's draft, one request at a time. `send` gets the current draft and returns the new one. The
   * sections are reloaded first, because the partner may have changed them on another phone. A form has just done
   * this, so for it they are only reloaded if it had to wait.
   */
  function inTurn<Key extends SiteModuleKey>(
    { id }: SiteModule<Key>,
    send: (draft: Draft<Key>) => Promise<Draft<Key>>,
    isLoaded = false,
  ): Promise<void> {
    const queue = queues.get(id) ?? takingTurns()
    queues.set(id, queue)
    const loaded = isLoaded && savedAs(id)
    return queue(async () => {
      if (savedAs(id) !== loaded) await resource.loadAnew()
      // What cannot be read is not saved over.
      const draft = { ...readAs(savedAs(id)?.draft_module_data ?? {}, isLookup, 'a draft') } as Draft<Key>
      update(id, { draft_module_data: await send(draft) })
    })
  }

  /** For a change of a section's draft: looks for the sent fields after a reload. */
  const draftHolds = ({ id }: SiteModule, fields: object) =>
    holdsFields(resource.load, () => savedAs(id)?.draft_module_data ?? {}, fields)

  /** For a change that has its turn already. */
  const sendDraft =
    <Key extends SiteModuleKey>(module: SiteModule<Key>, change: DraftChange<Key>) =>
    async (draft: Draft<Key>): Promise<Draft<Key>> => {
      const changed = typeof change === 'function' ? change(draft) : change
      const draft_module_data = { ...draft, ...changed }
      await sendChange(
        `${SECTIONS}/${module.id}`,
        { draft_module_data },
        { method: 'put', ifLost: draftHolds(module, changed) },
      )
      return draft_module_data
    }

  /** Sends the stored draft with the changed fields replaced. */
  const change = <Key extends SiteModuleKey>(module: SiteModule<Key>, fields: DraftChange<Key>) =>
    inTurn(module, sendDraft(module, fields))

  /** The same for a form, whose `refresh` has just loaded the sections. */
  const save = <Key extends SiteModuleKey>(module: SiteModule<Key>, fields: DraftChange<Key>) =>
    inTurn(module, sendDraft(module, fields), true)

  /** The greeting is also stored in the wedding's details. */
  async function saveGreeting(greeting: SiteModule<'GREETING'>, greeting_message: string): Promise<void> {
    const detail = useDetailStore()
    const aboutcouple = greeting_message
    const stored = () => ({ aboutcouple: detail.draft_aboutcouple ?? detail.aboutcouple })
    const isSent = sendChange(
      '/users/resources/update-aboutcouple-details',
      { aboutcouple },
      { ifLost: holdsFields(detail.load, stored, { aboutcouple }) },
    )
    await onceMade(isSent, () => save(greeting, { greeting_message }))
    void detail.refresh()
  }

  /** For a hotel that was added or changed, which the server records as an activity. */
  async function saveHotels(
    hotels: SiteModule<'TRAVEL_AND_ACCOMMODATION'>,
    change: DraftChange<'TRAVEL_AND_ACCOMMODATION'>,
  ): Promise<void> {
    await save(hotels, change)
    const note = { activity: 'hote_info_changed' }
    void Promise.allSettled([
      sendChange('/users/resources/userlog', note, { outdatesNothing: true, ifLost: NO_TRACE }),
    ])
  }

  async function saveDate(date: WeddingDateModuleData): Promise<void> {
    const section = saved.value.find(({ module_key }) => module_key === 'WEDDING_DATE')
    // Without a change of plans, the server deletes its texts.
    const kept = date.has_change_of_plans ? date : { date: date.date, has_change_of_plans: false }
    const isSent = sendChange('/users/update_draft_date_and_time', date, {
      ifLost: section ? draftHolds(section, kept) : CANNOT_TELL,
    })
    await onceMade(isSent, () => {
      if (section)
        update(section.id, { draft_module_data: { ...savedAs(section.id)?.draft_module_data, ...kept } })
      return reloadDetailsAndModulesStore()
    })
  }

  /** The section to swap with, if there is one. The cover always stays first. */
  function neighbourOf({ id }: SiteModule, direction: Direction): SiteModule | undefined {
    const movable = siteModules.value.filter(({ module_key }) => module_key !== 'COVER')
    const place = movable.findIndex((one) => one.id === id)
    return place < 0 ? undefined : movable[place + (direction === 'up' ? -1 : 1)]
  }

  /** Moves a section past its neighbour. It is shown there at once, and goes back if it cannot be saved. */
  async function reorder(module: SiteModule, direction: Direction): Promise<void> {
    const passed = neighbourOf(module, direction)
    if (!passed) return
    const ids = siteModules.value.map((one) => one.id)
    const order = ids.filter((id) => id !== module.id)
    order.splice(ids.indexOf(passed.id), 0, module.id)
    moves.add(module.id, order)
    try {
      await moves.save()
    } catch (error) {
      moves.clear()
      throw error
    }
  }

  async function saveVisibility({ id, module_key }: SiteModule, draft_hidden: boolean): Promise<void> {
    const isDate = module_key === 'WEDDING_DATE'
    const comingSoon = Promise.allSettled(
      isDate ? [sendChange('/users/date-coming-soon', undefined, { ifLost: NO_TRACE })] : [],
    )
    try {
      const isMade = () => Boolean(savedAs(id)?.draft_hidden) === draft_hidden
      await sendChange(
        `${SECTIONS}/${id}`,
        { module_key, draft_hidden },
        { method: 'put', ifLost: { reload: resource.load, isMade } },
      )
      update(id, { draft_hidden })
    } finally {
      if (isDate || module_key === 'WEDDING_LOCATION') void comingSoon.then(reloadDetailsAndModulesStore)
    }
  }

  /** Hides or shows a section in the draft. If it is called again meanwhile, the last value is saved next. */
  async function changeVisibility(module: SiteModule, draft_hidden: boolean): Promise<void> {
    const { id } = module
    const isSaving = hiding.has(id)
    hiding.set(id, draft_hidden)
    if (isSaving) return
    try {
      let sent: boolean
      do {
        sent = hiding.get(id)!
        await saveVisibility(module, sent)
      } while (hiding.get(id) !== sent)
    } finally {
      hiding.delete(id)
    }
  }

  /** `true` shows only the registry, `false` the whole website. */
  async function toggleVisibility(visibility: boolean): Promise<void> {
    const site_id = await useSiteStore().siteId()
    const others = saved.value.filter(({ draft_hidden }) => Boolean(draft_hidden) !== visibility)
    const isMade = () => others.some(({ id }) => Boolean(savedAs(id)?.draft_hidden) === visibility)
    const isSent = sendChange(
      `${SECTIONS}/bulk-visibility`,
      { visibility, site_id },
      { method: 'put', ifLost: { reload: resource.load, isMade } },
    )
    await onceMade(isSent, () => {
      saved.value = saved.value.map((one) => (canBeHidden(one) ? { ...one, draft_hidden: visibility } : one))
      return Promise.all([resource.refresh(), useDetailStore().refresh()])
    })
  }

  return {
    ...resource,
    siteModules,
    isFullSite: computed(() => siteModules.value.some((one) => canBeHidden(one) && !one.draft_hidden)),
    /** The published sections. */
    topMenus: computed(() => siteModules.value.filter(({ hidden }) => hidden === false)),
    cover: section('COVER'),
    greeting: section('GREETING'),
    weddingDate: section('WEDDING_DATE'),
    weddingLocation: section('WEDDING_LOCATION'),
    receptionLocation: section('RECEPTION_LOCATION'),
    travelAndAccommodation: section('TRAVEL_AND_ACCOMMODATION'),
    guestResources: section('GUEST_RESOURCES'),
    registryItems: section('REGISTRY_ITEMS'),
    donations: section('DONATIONS'),
    contactUs: section('CONTACT_US'),
    honeymoon: section('HONEYMOON'),
    updates: section('UPDATES'),
    guestBook: section('GUEST_BOOK'),
    neighbourOf,
    inTurn,
    sendDraft,
    change,
    save,
    saveGreeting,
    saveHotels,
    saveDate,
    reorder,
    changeVisibility,
    toggleVisibility,
  }
})
