import { expect, it, vi } from 'vitest'
import { sectionOf } from '@service/records/website'
import { signIn } from '@tests/support/signIn'
import { WrongAnswerError } from '@/shell/guards/shape'
import { useSiteModulesStore } from './site_modules'

async function loaded(answer?: Parameters<typeof signIn>[0]) {
  const { service, requests } = signIn(answer)
  const sections = useSiteModulesStore()
  await sections.load()
  const order = (count = 4) => sections.siteModules.slice(0, count).map(({ module_key }) => module_key)
  const changes = () => requests.filter(({ method }) => method !== 'GET')
  return { website: service.couple.website, sections, order, changes }
}

/** Delays every change until the test rejects it. */
function slowRefusal() {
  let refuse = () => {}
  const refusal = new Promise<Response>(
    (resolve) => (refuse = () => resolve(new Response('', { status: 500 }))),
  )
  return { refuse, answer: ({ method }: Request) => (method === 'GET' ? undefined : refusal) }
}

it('saves the stored draft with the changed fields replaced, also when saves overlap', async () => {
  const { website, sections } = await loaded()
  const before = sections.guestResources!
  await Promise.all([
    sections.save(before, { body: 'Bring a hat.' }),
    sections.save(before, ({ body }) => ({ link: [], body: `${body} And boots.` })),
  ])
  const draft = { title: 'Good to know', body: 'Bring a hat. And boots.', link: [] }
  expect(sectionOf(website, 'GUEST_RESOURCES').draft_module_data).toEqual(draft)
  expect(sections.guestResources?.draft_module_data).toEqual({ ...draft, name: 'Guest Resources' })
})

it('sorts and saves odd sections without losing any part of them', async () => {
  const { website } = signIn().service.couple
  const greeting = sectionOf(website, 'GREETING')
  const kept = { greeting_message: 7, name: null, extra: [{ id: null }] }
  Object.assign(greeting, { draft_module_data: kept, module_data: null, hidden: '0' })
  const [cover, ...others] = website.modules
  const odd = [
    { id: '900001' },
    { id: 900_002, module_key: 'POLL', module_data: 'x', draft_module_data: 'x' },
  ]
  const { sections, changes } = await loaded(({ method }) =>
    method === 'GET'
      ? Response.json({ ...[cover, ...odd, greeting, ...others.slice(1)] })
      : Response.json({}),
  )
  expect(sections.topMenus).toContain(sections.greeting)
  await sections.reorder(sections.greeting!, 'down')
  await sections.save(sections.greeting!, { greeting_message: 'Hi' })
  const [sorted, saved] = changes().map(({ body }) => JSON.parse(body))
  expect(sorted.updated_modules).toHaveLength(website.modules.length + odd.length)
  expect(saved.draft_module_data).toEqual({ ...kept, greeting_message: 'Hi' })
  const poll = sections.siteModules.find(({ id }) => id === 900_002)!
  await expect(sections.save(poll, { name: 'Poll' })).rejects.toThrow(WrongAnswerError)
  expect(changes().map(({ path }) => path)).not.toContainEqual(expect.stringContaining('900002'))
})

it.each([null, []])(
  'starts a draft from what is published if there is none: %j',
  async (draft_module_data) => {
    const { couple } = signIn().service
    const published = { title: 'Good to know', body: 'Bring a hat.' }
    const section = {
      ...sectionOf(couple.website, 'GUEST_RESOURCES'),
      module_data: published,
      draft_module_data,
    }
    const { sections, changes } = await loaded(({ method }) =>
      method === 'GET' ? Response.json([section]) : Response.json({}),
    )
    await sections.save(sections.guestResources!, { body: 'And boots.' })
    expect(JSON.parse(changes()[0]!.body)).toEqual({
      draft_module_data: { ...published, body: 'And boots.' },
    })
  },
)

it('leaves a failed save out of the next one', async () => {
  let failures = 1
  const { sections } = await loaded(({ method }) =>
    method === 'PUT' && failures-- > 0 ? new Response('', { status: 500 }) : undefined,
  )
  const failing = sections.save(sections.donations!, { title: 'Lost' })
  const next = sections.save(sections.donations!, { description: 'Kept' })
  await expect(failing).rejects.toThrow()
  await next
  expect(sections.donations?.draft_module_data).toMatchObject({
    title: 'Contribute to our Journey!',
    description: 'Kept',
  })
})

it('shows a move at once and through a load, and goes back when refused', async () => {
  const { refuse, answer } = slowRefusal()
  const { sections, order, changes } = await loaded(answer)
  const before = order()
  const moving = sections.reorder(sections.weddingDate!, 'up')
  await sections.load()
  expect(order()).toEqual(['COVER', 'WEDDING_DATE', 'GREETING', 'WEDDING_LOCATION'])
  refuse()
  await expect(moving).rejects.toThrow()
  expect(order()).toEqual(before)
  expect(changes()).toHaveLength(1)
})

it.each([
  ['a load', 'GET', 0],
  ['a save', 'POST', 0],
  ['a load that fails', 'GET', 503],
  ['a save that fails', 'POST', 503],
])('counts every move that is made during %s', async (_, method, status) => {
  let isSlow = false
  let answerNow = () => {}
  const late = new Promise<void>((resolve) => (answerNow = resolve))
  const { sections, order, website } = await loaded(async (request) => {
    if (!isSlow || request.method !== method) return undefined
    isSlow = false
    await late
    return status ? new Response('', { status }) : undefined
  })
  isSlow = true
  const moves = [sections.reorder(sections.greeting!, 'down')]
  await vi.waitFor(() => expect(isSlow).toBe(false))
  moves.push(sections.reorder(sections.greeting!, 'down'), sections.reorder(sections.greeting!, 'down'))
  const moved = ['COVER', 'WEDDING_DATE', 'WEDDING_LOCATION', 'RECEPTION_LOCATION', 'GREETING']
  expect(order(5)).toEqual(moved)
  answerNow()
  await Promise.all(moves)
  expect(order(5)).toEqual(moved)
  expect(sectionOf(website, 'GREETING').display_order).toBe(5)
})

it('moves neither the cover nor anything past an end', async () => {
  const { sections, changes } = await loaded()
  await sections.reorder(sections.cover!, 'down')
  await sections.reorder(sections.greeting!, 'up')
  await sections.reorder(sections.guestBook!, 'down')
  expect(changes()).toEqual([])
})

it('shows a section again if hiding it is refused', async () => {
  const { refuse, answer } = slowRefusal()
  const { sections } = await loaded(answer)
  const hiding = sections.changeVisibility(sections.greeting!, true)
  expect(sections.greeting?.draft_hidden).toBe(true)
  refuse()
  await expect(hiding).rejects.toThrow()
  expect(sections.greeting?.draft_hidden).toBe(false)
})

it('hides and shows a section as often as asked, with one request at a time', async () => {
  const { sections, website, changes } = await loaded()
  const calls = [true, false, true, false].map((isHidden) => {
    const call = sections.changeVisibility(sections.greeting!, isHidden)
    expect(sections.greeting?.draft_hidden).toBe(isHidden)
    return call
  })
  await Promise.all(calls)
  expect(sectionOf(website, 'GREETING').draft_hidden).toBe(false)
  expect(changes().map(({ body }) => JSON.parse(body).draft_hidden)).toEqual([true, false])
})

it('hides all but the registry, for which the site is loaded first', async () => {
  const { sections } = await loaded()
  await sections.toggleVisibility(true)
  const shown = sections.siteModules.filter(({ draft_hidden }) => !draft_hidden)
  expect(shown.map(({ module_key }) => module_key)).toEqual(['COVER', 'REGISTRY_ITEMS', 'DONATIONS'])
})

it.each([[{ data: [] }], [[{ module_key: 'COVER' }]]])('refuses %j as its sections', async (reply) => {
  signIn(() => Response.json(reply))
  await expect(useSiteModulesStore().load()).rejects.toThrow(WrongAnswerError)
  expect(useSiteModulesStore().siteModules).toEqual([])
})
