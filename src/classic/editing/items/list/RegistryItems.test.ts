import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { oddReply } from '@service/middleware/oddReplies'
import { openClassicPage } from '@tests/support/classicPage'
import type { ClassicItem, RegItems } from '@/shell/records/regitems'
import { App } from '../../../shell/app'
import { router } from '../../../shell/navigation/router'
import { reloadUserData } from '../../../shell/start/appData'
import { rowsOf, totalsOf } from './listRows'
import RegistryItems from './RegistryItems.vue'

const gotoHash = vi.fn<typeof router.gotoHash>()
const asked = vi.fn<() => boolean>()

beforeEach(() => {
  vi.spyOn(router, 'gotoHash').mockImplementation(gotoHash.mockReset())
  vi.stubGlobal('confirm', asked.mockReset().mockReturnValue(true))
})

const handles = () => screen.queryAllByRole('button', { name: /^Move: / })
const shown = () => handles().map((handle) => handle.getAttribute('aria-label')!.slice(6))
/** The rows after opening the list again. */
const stored = () =>
  rowsOf(App.userData.regitems).map(({ item, section }) => (section ? section.title : item.name))

/** A long list is rendered in several frames. */
async function showList() {
  render(RegistryItems)
  await vi.waitFor(() => expect(shown()).toEqual(stored()))
}

async function press(name: string, keys: string) {
  screen.getByRole('button', { name: `Move: ${name}` }).focus()
  await userEvent.keyboard(keys)
}

const item = (id: number, item_section_id: number | string | null, more = {}) =>
  ({ id, name: `Item ${id}`, price: 10, numRequested: 1, item_section_id, ...more }) as ClassicItem

it('lists items under their sections, and counts them all', () => {
  const list = [item(1, '8'), item(2, null), item(3, 7), item(4, 99, { price: '25.5', numRequested: '3' })]
  const section_list = [7, 8].map((id) => ({ id, title: `Section ${id}` }))
  expect(rowsOf({ list, section_list }).map(({ key }) => key)).toEqual([
    'item 2',
    'section 7',
    'item 3',
    'section 8',
    'item 1',
  ])
  expect(totalsOf(list)).toEqual({ giftCount: 6, giftAmount: 106.5, isPartial: false })
})

describe('the list', () => {
  it('sends the newest order after the running request, and stores it as displayed', async () => {
    let release = () => {}
    const isHeld = new Promise<undefined>((resolve) => (release = () => resolve(undefined)))
    const { sent } = openClassicPage('settled', {
      answer: ({ url }) => (url.includes('reorder') ? isHeld : undefined),
    })
    await showList()
    await press('Flights to Lisbon', '{ArrowDown}{ArrowDown}{ArrowDown}{ArrowDown}')
    expect(shown().slice(0, 5)).toEqual([
      'Cedar & Clay',
      'Harbour Air',
      'Adventures',
      'Sunset Sail for Two',
      'Flights to Lisbon',
    ])
    release()
    await vi.waitFor(() => expect(stored()).toEqual(shown()))
    expect(sent('reorder')).toHaveLength(2)
  })

  it('keeps everything when a server of other habits sends an incomplete item', async () => {
    const { service } = openClassicPage('settled', {
      answer: async (request) => {
        const reply = await service.fetch(request)
        return Response.json(oddReply(await reply.json()))
      },
    })
    const places = () =>
      service.couple.registry.items.map(({ id, item_section_id }) => `${id} in ${item_section_id}`).sort()
    const before = places()
    await reloadUserData()
    render(RegistryItems)
    await screen.findAllByRole('button', { name: 'Move: –' })
    expect(screen.getByText(/^\$[\d,]+\+$/)).toBeTruthy()
    await press('Flights to Lisbon', '{ArrowDown}')
    await vi.waitFor(() => expect(stored().slice(0, 2)).toEqual(['Cedar & Clay', 'Flights to Lisbon']))
    expect(places()).toEqual(before)
  })

  it('saves a move although the load before it fails once', async () => {
    let failures = 1
    const answer = ({ url }: Request) =>
      url.includes('registry_items_data') && failures-- > 0 ? new Response('', { status: 503 }) : undefined
    openClassicPage('settled', { answer })
    await showList()
    await press('Flights to Lisbon', '{ArrowDown}')
    await vi.waitFor(() => expect(stored()).toEqual(shown()))
    expect([failures < 1, screen.queryByRole('button', { name: 'Retry' })]).toEqual([true, null])
  })

  it('deletes an item or a section after a confirmation, and moves its items to the section above', async () => {
    const { sent, service } = openClassicPage()
    await showList()
    asked.mockReturnValueOnce(false)
    const all = stored()
    await press('Flights to Lisbon', '{Delete}')
    expect([shown(), sent('/SendInfo/registry_item?').length]).toEqual([all, 0])

    await press('Flights to Lisbon', '{Delete}')
    await press('At the table', '{Delete}')
    const left = all.filter((name) => !['Flights to Lisbon', 'At the table'].includes(name))
    expect(shown()).toEqual(left)
    expect(screen.getByText('27')).toBeTruthy()
    await vi.waitFor(() => expect(stored()).toEqual(left))
    const guests = service.couple.registry
    expect(guests.items.find(({ name }) => name === 'Cooking Class')?.item_section_id).toBe(1)
  })

  it('offers to retry a failed deletion, and hides the row meanwhile', async () => {
    let isDown = true
    const answer = ({ method }: Request) =>
      isDown && method !== 'GET' ? new Response('', { status: 503 }) : undefined
    openClassicPage('settled', { answer })
    await showList()
    await press('Harbour Air', '{Delete}')
    await press('Flights to Lisbon', '{ArrowDown}')
    await press('Adventures', '{Delete}')
    await vi.waitFor(() => expect(console.error).toHaveBeenCalledTimes(3))
    isDown = false
    await userEvent.click(screen.getByRole('button', { name: 'Retry' }))
    await vi.waitFor(() => expect(stored()).toEqual(shown()))
    expect(shown().slice(0, 3)).toEqual(['Cedar & Clay', 'Flights to Lisbon', 'Sunset Sail for Two'])
  })
})

it('reverts a switch that could not be saved', async () => {
  const answer = ({ url }: Request) =>
    url.endsWith('/registry/type') ? Response.json({ message: 'Not today.' }, { status: 422 }) : undefined
  const { service } = openClassicPage('settled', { answer })
  render(RegistryItems)
  const [list, anyAmount] = screen.getAllByRole<HTMLInputElement>('switch')
  await userEvent.click(list!)
  await screen.findByText('Not today.')
  expect([list?.checked, handles().length > 0]).toEqual([true, true])
  await userEvent.click(screen.getAllByRole('switch')[1] ?? anyAmount!)
  await vi.waitFor(() => expect(App.userData.regitems.giftAnyAmount).toBe(0))
  expect(service.couple.registry.items.some(({ numRequested }) => numRequested === -1)).toBe(false)
})

it('lets guests give any amount while the list is off, whatever that gift’s own switch says', async () => {
  const { service } = openClassicPage()
  render(RegistryItems)
  const canGiveAny = () => service.couple.registry.items.some(({ numRequested }) => numRequested === -1)
  await userEvent.click(screen.getAllByRole('switch')[1]!)
  await vi.waitFor(() => expect(canGiveAny()).toBe(false))
  await userEvent.click(screen.getAllByRole('switch')[0]!)
  await vi.waitFor(() => expect(canGiveAny()).toBe(true))
  await userEvent.click(screen.getAllByRole('switch')[0]!)
  await vi.waitFor(() => expect(canGiveAny()).toBe(false))
})

it.each([
  ['settled', {}, 'edit/regitems/add'],
  ['settled', { isES: true }, 'edit/regitems/add/custom'],
] as const)('leads a couple (%s, %j) to %s', async (kind, userData, hash) => {
  openClassicPage(kind, { userData })
  render(RegistryItems)
  await userEvent.click(screen.getByRole('button', { name: 'Add' }))
  expect(gotoHash).toHaveBeenCalledExactlyOnceWith(hash)
})

it('invites a couple without items to add one', () => {
  const regitems: RegItems = { type: 0, list: [], section_list: [], giftAnyAmount: 1, giftcardBrands: [] }
  openClassicPage('settled', { userData: { regitems } })
  render(RegistryItems)
  expect(screen.getByText('$0')).toBeTruthy()
  expect(screen.getByText(/Add your first wish/)).toBeTruthy()
})
