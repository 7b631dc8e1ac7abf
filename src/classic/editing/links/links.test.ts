import userEvent from '@testing-library/user-event'
import { render, screen, waitFor } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { sectionOf } from '@service/records/website'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { reloadUserData } from '../../shell/start/appData'
import AddButtonList from './AddButtonList.vue'
import HotelAdd from './HotelAdd.vue'
import HotelEdit from './HotelEdit.vue'
import Partners from './Partners.vue'
import RegistryPartnerAdd from './RegistryPartnerAdd.vue'
import RegistryPartnerEdit from './RegistryPartnerEdit.vue'
import { deleteRegistry } from './registryRequests'

type Answer = (request: Request) => Response | undefined

const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))
const saveButton = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Save' })
const linkedNames = () => App.userData.registryLinks.map(({ name }) => name)

async function fill(fields: Record<string, string>) {
  for (const [label, text] of Object.entries(fields)) {
    await userEvent.clear(screen.getByLabelText(label))
    await userEvent.type(screen.getByLabelText(label), text)
  }
}

/** Opens a page whose couple has only its first `links` registries at other stores. */
function openWith(links: number, answer?: Answer) {
  const page = openClassicPage('settled', { answer })
  const { websiteExtras } = page.service.couple
  websiteExtras.registrylinks = websiteExtras.registrylinks.slice(0, links)
  App.userData.registryLinks = App.userData.registryLinks.slice(0, links)
  return page
}

const asked = vi.fn<() => boolean>()
const left = vi.fn<typeof router.replaceHash>()

beforeEach(() => {
  left.mockReset()
  vi.spyOn(router, 'replaceHash').mockImplementation(left)
  vi.stubGlobal('confirm', asked)
})

it.each([
  [0, ['Add one']],
  [2, ['First', 'Second', 'Add']],
  [3, ['First', 'Second', 'Third']],
])('offers to add to a list of %i unless it is full', async (length, buttons) => {
  openClassicPage()
  const went = vi.spyOn(router, 'gotoHash').mockReturnValue(true)
  const list = ['First', 'Second', 'Third'].slice(0, length).map((name) => ({ name }))
  const texts = { emptyText: 'Nothing', emptyButton: 'Add one', alertText: 'Tap one' }
  render(AddButtonList, { props: { list, maxLength: 3, hashBase: 'edit/partners', ...texts } })
  expect(screen.getAllByRole('button').map(({ textContent }) => textContent)).toEqual(buttons)
  await press(buttons[1] ?? 'Add one')
  expect(went).toHaveBeenCalledExactlyOnceWith(length ? 'edit/partners/edit/2' : 'edit/partners/add')
  went.mockRestore()
})

it('adds a registry, which then stands on the website, and goes back to the list', async () => {
  const { service, sent } = openWith(1)
  render(RegistryPartnerAdd)
  await fill({ Name: 'Our kitchen', 'Web address': 'www.westelm.com/registry' })
  const view = screen.getByRole('link', { name: 'View' })
  expect(view.getAttribute('href')).toBe('http://www.westelm.com/registry')
  await press('Save')
  await waitFor(() => expect(left).toHaveBeenCalledExactlyOnceWith('edit/partners'))
  const fields = Object.fromEntries(new URLSearchParams(sent('registry_links')[0]?.body))
  expect(fields).toMatchObject({ expectResponse: 'true', other_reg_name3: 'Our kitchen' })
  expect(Object.keys(fields)).not.toContain('other_reg_name2')
  expect(linkedNames()).toEqual(['Our registry at Target', 'Our kitchen'])
  expect(service.couple.websiteExtras.registrylinks[1]).toMatchObject({
    brand: 'westelm',
    name: 'Our kitchen',
  })
})

it('adds a registry once when nothing could tell whether the first try was made', async () => {
  let isDown = false
  const page = openWith(1, (request) => {
    isDown ||= request.method === 'POST'
    if (!isDown) return undefined
    // The server has made the change nevertheless.
    if (request.method === 'POST') void page.service.fetch(request.clone())
    return new Response('', { status: 500 })
  })
  render(RegistryPartnerAdd)
  await fill({ Name: 'Our kitchen', 'Web address': 'westelm.com' })
  await press('Save')
  await screen.findByText(/could not confirm/)
  isDown = false
  await press('Save')
  await waitFor(() => expect(left).toHaveBeenCalledOnce())
  expect(linkedNames()).toEqual(['Our registry at Target', 'Our kitchen'])
  expect(page.sent('registry_links')).toHaveLength(1)
})

it.each([
  ['', 'westelm.com'],
  ['  ', 'westelm.com'],
  ['Shop', ''],
  ['Shop', 'http://192.168.0.7/'],
  ['Shop', 'javascript:alert(1)'],
])('rejects a missing name and a URL that is not public: "%s", "%s"', async (name, link) => {
  openWith(0)
  render(RegistryPartnerAdd)
  await userEvent.type(screen.getByLabelText('Name'), name || ' {Backspace}')
  await userEvent.type(screen.getByLabelText('Web address'), link || ' {Backspace}')
  expect(saveButton().disabled).toBe(true)
})

it('deletes a registry after a confirmation', async () => {
  router.argument = '1'
  const { sent } = openWith(3)
  render(RegistryPartnerEdit)
  asked.mockReturnValueOnce(false).mockReturnValueOnce(true)
  await press('Delete')
  expect(sent('registry_links')).toEqual([])
  await press('Delete')
  await waitFor(() => expect(left).toHaveBeenCalledOnce())
  expect(sent('registry_links')[0]?.body).toMatch(/other_reg_name1=&other_reg_link1=&other_reg_name2=Crate/)
  expect(linkedNames()).toEqual(['Crate & Barrel', 'The bookshop on Alder Street'])
})

it('changes the link that its form shows, also while the one before it is being deleted', async () => {
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  const { service } = openClassicPage('settled', { answer: () => held.then(() => undefined) })
  asked.mockReturnValueOnce(true)
  router.argument = '1'
  const first = render(RegistryPartnerEdit)
  await press('Delete')
  first.unmount()
  router.argument = '2'
  render(RegistryPartnerEdit)
  await fill({ Name: 'Our kitchen' })
  await press('Save')
  release()
  await waitFor(() => expect(left).toHaveBeenCalledOnce())
  const names = service.couple.websiteExtras.registrylinks.map(({ name }) => name)
  expect(names).toEqual(['Our kitchen', 'The bookshop on Alder Street'])
})

it('changes a link again whose form was opened while earlier changes were being saved', async () => {
  const held: (() => void)[] = []
  const { service } = openClassicPage('settled', {
    answer: ({ url }) =>
      new Promise((resolve) =>
        url.includes('registry_links') ? held.push(() => resolve(undefined)) : resolve(undefined),
      ),
  })
  router.argument = '1'
  const first = render(RegistryPartnerEdit)
  await fill({ Name: 'Our kitchen', 'Web address': 'https://kitchen.example' })
  await press('Save')
  await waitFor(() => expect(held).toHaveLength(1))
  first.unmount()
  const second = render(RegistryPartnerEdit)
  await fill({ Name: 'Our garden', 'Web address': 'https://garden.example' })
  await press('Save')
  second.unmount()
  held[0]!()
  await waitFor(() => expect(held).toHaveLength(2))
  render(RegistryPartnerEdit)
  await fill({ Name: 'Our new garden' })
  await press('Save')
  held[1]!()
  await waitFor(() => expect(held).toHaveLength(3))
  held[2]!()
  await waitFor(() => expect(left).toHaveBeenCalledOnce())
  const [link] = service.couple.websiteExtras.registrylinks
  expect(link).toMatchObject({ name: 'Our new garden', link: 'https://garden.example' })
})

it.each([
  [RegistryPartnerAdd, '', 'edit/partners'],
  [RegistryPartnerEdit, '4', 'edit/partners'],
  [HotelEdit, '', 'edit/hotels'],
])('goes back to the list when it is full or has no such link', (form, argument, list) => {
  router.argument = argument
  openWith(3)
  render(form)
  expect(left).toHaveBeenCalledExactlyOnceWith(list)
  expect(screen.queryByRole('textbox')).toBeNull()
})

it('changes a hotel and keeps what only the website tells about it', async () => {
  router.argument = '1'
  const { service } = openClassicPage()
  render(HotelEdit)
  await fill({ 'Group discount code': 'SEA' })
  await press('Save')
  await waitFor(() => expect(left).toHaveBeenCalledExactlyOnceWith('edit/hotels'))
  const { module_data, draft_module_data } = sectionOf(service.couple.website, 'TRAVEL_AND_ACCOMMODATION')
  expect(module_data?.schema).toMatchObject([
    { discount_code: 'SEA', street_address_first: '40 Shoreline Road' },
  ])
  expect(draft_module_data).toEqual(module_data)
})

it.each([{ message: 'You must be signed in to make changes.' }, [{ name: 'No id' }], '<html>'])(
  'does not take %j for the new list of hotels',
  async (reply) => {
    openClassicPage('settled', {
      answer: ({ method }) => (method === 'POST' ? Response.json(reply) : undefined),
    })
    render(HotelAdd)
    await fill({ Hotel: 'Pier House', 'Web address': 'https://pier.example' })
    await press('Save')
    await screen.findByText('Your changes were not saved. Please try again.')
    expect(App.userData.hotelLinks.map(({ name }) => name)).toEqual(['The Lighthouse Inn'])
    expect(left).not.toHaveBeenCalled()
  },
)

it('leaves a link alone that it could not read', async () => {
  const { service, sent } = openClassicPage('settled', {
    async answer(request) {
      if (!request.url.includes('appuserdata')) return undefined
      const reply = (await (await service.fetch(request)).json()) as { appData: typeof App }
      reply.appData.userData.registryLinks[1] = { id: 9 } as never
      return Response.json(reply)
    },
  })
  await reloadUserData()
  router.argument = '3'
  render(RegistryPartnerEdit)
  await fill({ Name: 'Our bookshop' })
  await press('Save')
  await waitFor(() => expect(left).toHaveBeenCalledOnce())
  expect(sent('registry_links')[0]?.body).not.toContain('reg_name2')
  const names = service.couple.websiteExtras.registrylinks.map(({ name }) => name)
  expect(names).toEqual([expect.any(String), 'Crate & Barrel', 'Our bookshop'])
})

it('deletes the right link of a list with a gap, and fills the gap', async () => {
  const link = (name: string) => ({ name, link: `${name}.example.com`, classname: null })
  const { sent } = openClassicPage('settled', {
    async answer(request) {
      if (request.url.includes('registry_links')) return Response.json({ 2: link('crate') })
      if (!request.url.includes('appuserdata')) return undefined
      const reply = { appData: { ...App, userData: { ...App.userData } } }
      reply.appData.userData.registryLinks = { 0: link('target'), 2: link('crate') } as never
      return Response.json(reply)
    },
  })
  await reloadUserData()
  await deleteRegistry(link('target'))
  const fieldsOf = (index: number) =>
    Object.fromEntries(new URLSearchParams(sent('registry_links')[index]?.body))
  expect(fieldsOf(0)).toEqual({
    expectResponse: 'true',
    other_reg_name1: '',
    other_reg_link1: '',
    other_reg_name3: 'crate',
    other_reg_link3: 'crate.example.com',
  })
  const went = vi.spyOn(router, 'gotoHash').mockReturnValue(true)
  render(Partners)
  await press('crate')
  expect(went).toHaveBeenCalledExactlyOnceWith('edit/partners/edit/3')
  went.mockRestore()
  render(RegistryPartnerAdd)
  await fill({ Name: 'Our kitchen', 'Web address': 'westelm.com' })
  await press('Save')
  await waitFor(() => expect(left).toHaveBeenCalledOnce())
  expect(fieldsOf(1)).toMatchObject({ other_reg_name2: 'Our kitchen', other_reg_name3: 'crate' })
})
