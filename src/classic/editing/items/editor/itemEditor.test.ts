import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../../shell/app'
import { router } from '../../../shell/navigation/router'
import { checkNumbers, totalOf, valuesOf, type ItemValues } from './itemValues'
import RegistryItemsAddItem from './RegistryItemsAddItem.vue'
import RegistryItemsEditItem from './RegistryItemsEditItem.vue'

const replaceHash = vi.fn<typeof router.replaceHash>()
const setDirtyRegExp = vi.fn<typeof router.setDirtyRegExp>()

beforeEach(() => {
  vi.spyOn(router, 'replaceHash').mockImplementation(replaceHash.mockReset())
  vi.spyOn(router, 'setDirtyRegExp').mockImplementation(setDirtyRegExp.mockReset())
  router.argument = ''
})

const field = (name: string) => screen.getByLabelText<HTMLInputElement>(name)
const saveButton = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Save' })

async function describe({ name = 'Treehouse', number = '2', price = '90' } = {}) {
  await userEvent.type(field('What would you like?'), name)
  await userEvent.type(field('How many?'), number)
  await userEvent.type(field('Price of one'), price)
}

function openItem(id: number, change: Partial<(typeof App.userData.regitems.list)[number]> = {}) {
  Object.assign(
    App.userData.regitems.list.find((item) => item.id === id)!,
    change,
  )
  router.argument = String(id)
  return render(RegistryItemsEditItem)
}

const range = 'Invalid amount. Please enter amount between 1 and 10000'
const number = 'Please enter a valid number.'
const tooMany = 'No more can be available than you ask for.'

it.each<[Partial<ItemValues>, string, (keyof ItemValues)[]]>([
  [{ txt_item_req: '2', txt_item_price: '10000' }, '', []],
  [{}, number, ['txt_item_req', 'txt_item_price']],
  [{ txt_item_req: '2', txt_item_price: '20000' }, range, []],
  [{ txt_item_req: '0', txt_item_price: '20000' }, `${range}, ${number}`, ['txt_item_req']],
  [{ itemid: '5', txt_item_req: '3', txt_item_need: '5', txt_item_price: '9' }, tooMany, ['txt_item_need']],
  [{ itemid: '5', txt_item_req: '3', txt_item_price: '9' }, number, ['txt_item_need']],
  [
    { itemid: '5', txt_item_req: '0', txt_item_need: '1', txt_item_price: '9' },
    'Please enter a valid number, No more can be available than you ask for.',
    ['txt_item_req', 'txt_item_need'],
  ],
])('the numbers %j: "%s"', (typed, complaint, fields) => {
  openClassicPage()
  const found = checkNumbers({ ...valuesOf(), ...typed })
  expect([found.complaint, Object.keys(found.errors)]).toEqual([complaint, fields])
})

it('writes the total in the couple’s currency', () => {
  openClassicPage()
  const typed = { ...valuesOf(), txt_item_req: '2', txt_item_price: '50' }
  expect([totalOf(typed), totalOf(valuesOf())]).toEqual(['$100.00', '$0.00'])
  App.userData.currency.symbol = 'R$'
  expect(totalOf(typed)).toBe('R$ 100.00')
})

it('creates one item, also when Save is tapped again or the browser repeats the request', async () => {
  const { sent, service } = openClassicPage('settled', {
    async answer(request) {
      if (request.url.includes('add-custom-item')) await service.fetch(request.clone())
      return undefined
    },
  })
  render(RegistryItemsAddItem)
  await describe({ number: '4x', price: '90.5' })
  expect(saveButton().disabled).toBe(true)
  await userEvent.type(field('Price of one'), '{Backspace}{Backspace}')
  expect([field('How many?').value, field('Still available').value]).toEqual(['4', '4'])
  await userEvent.dblClick(saveButton())
  await screen.findByText('Changes saved')
  await userEvent.type(field('What would you like?'), '!')
  await userEvent.click(saveButton())
  await vi.waitFor(() => expect(replaceHash).toHaveBeenCalledExactlyOnceWith('edit/regitems'))
  expect(sent('add-custom-item')).toHaveLength(1)
  expect(App.userData.regitems.list.filter(({ name }) => name === 'Treehouse')).toHaveLength(1)
})

it('does not create an item again whose first response got lost', async () => {
  let isDown = false
  const { service, sent } = openClassicPage('settled', {
    async answer(request) {
      if (request.url.includes('add-custom-item')) {
        isDown = true
        await service.fetch(request)
      }
      return isDown ? new Response('', { status: 503 }) : undefined
    },
  })
  render(RegistryItemsAddItem)
  await describe()
  await userEvent.click(saveButton())
  await screen.findByText(/could not confirm/)
  isDown = false
  await userEvent.click(saveButton())
  await screen.findByText('Changes saved')
  expect(sent('add-custom-item')).toHaveLength(1)
  expect(service.couple.registry.items.filter(({ name }) => name === 'Treehouse')).toHaveLength(1)
})

it('keeps the cents of a price, and shows the server’s error message', async () => {
  const reply = { message: 'Error', data: { message: 'Please try a nicer name.' } }
  const { sent, service } = openClassicPage('settled', {
    answer: ({ url }) => (url.includes('update-custom-item') ? Response.json(reply) : undefined),
  })
  service.couple.registry.items.find(({ id }) => id === 102)!.price = 25.5
  openItem(102, { price: 25.5 })
  await userEvent.type(field('Price of one'), '{Backspace}5')
  expect(field('Price of one').value).toBe('25.55')
  await userEvent.click(saveButton())
  await screen.findByText('Please try a nicer name.')
  expect(sent('update-custom-item')[0]?.body).toContain('txt_item_price=25.55')
  expect([saveButton().disabled, field('Price of one').value]).toEqual([false, '25.55'])
})

it('deletes an item once, after a question, and then saves nothing any more', async () => {
  const { sent } = openClassicPage()
  vi.stubGlobal('confirm', vi.fn().mockReturnValueOnce(false).mockReturnValue(true))
  openItem(102)
  const remove = screen.getByRole('button', { name: 'Delete' })
  await userEvent.click(remove)
  expect(sent('delete-registry-item')).toHaveLength(0)
  await userEvent.type(field('What would you like?'), '!')
  await userEvent.dblClick(remove)
  await screen.findByText('Deleted')
  await userEvent.click(saveButton())
  await vi.waitFor(() => expect(replaceHash).toHaveBeenCalledExactlyOnceWith('edit/regitems'))
  expect([sent('delete-registry-item').length, sent('update-custom-item').length]).toEqual([1, 0])
  expect(setDirtyRegExp).toHaveBeenLastCalledWith(null)
})

it('keeps what was typed while the couple gets a new picture, for this item only', async () => {
  openClassicPage()
  const name = () => field('What would you like?').value
  const first = openItem(102)
  await userEvent.type(field('What would you like?'), '!')
  const [hashes] = setDirtyRegExp.mock.lastCall!
  const isSafe = (hash: string) => hashes!.test(hash)
  expect(['edit/102/select', 'edit/add_image/102', 'edit/edit_image/102', 'edit/2102', 'add'].map((end) => isSafe(`edit/regitems/${end}`))).toEqual([true, true, true, false, false]) // prettier-ignore
  first.unmount()
  const second = openItem(102)
  expect(name()).toBe('Sunset Sail for Two!')

  await userEvent.type(field('What would you like?'), '{Backspace}')
  second.unmount()
  const third = openItem(102)
  expect(name()).toBe('Sunset Sail for Two')

  await userEvent.type(field('What would you like?'), '?')
  setDirtyRegExp.mock.lastCall![2]!()
  third.unmount()
  openItem(102)
  expect(name()).toBe('Sunset Sail for Two')
})

it('sends the couple back to the list from an item that is not there, without a question', () => {
  openClassicPage()
  router.argument = 'abc'
  render(RegistryItemsEditItem)
  expect(replaceHash).toHaveBeenCalledExactlyOnceWith('edit/regitems')
  expect(setDirtyRegExp).toHaveBeenCalledExactlyOnceWith(null)
})
