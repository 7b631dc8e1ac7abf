import userEvent from '@testing-library/user-event'
import { render, screen, waitFor } from '@testing-library/vue'
import { describe, expect, it, vi } from 'vitest'
import { recordGift } from '@service/records/money/giving'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { reloadUserData } from '../../shell/start/appData'
import GiftsItem from './GiftsItem.vue'
import { blankGift, complaints } from './recordedGift'

const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label)
const saveButton = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Save' })

function openEditor(path: string, argument = '', options?: Parameters<typeof openClassicPage>[1]) {
  const page = openClassicPage('settled', options)
  vi.stubGlobal('confirm', () => true)
  const replaceHash = vi.spyOn(router, 'replaceHash').mockReturnValue(undefined)
  Object.assign(router, { recognizedPath: path, argument })
  render(GiftsItem)
  const recorded = () => page.service.couple.gifts.purchased.filter(({ usercreated }) => usercreated)
  return { ...page, replaceHash, recorded }
}

async function fill(giver: string, title: string, amount = '') {
  await userEvent.type(field('Who gave it?'), giver)
  await userEvent.type(field('What was it?'), title)
  if (amount) await userEvent.type(field('Amount (optional)'), amount)
}

describe('a gift that the couple records itself', () => {
  it.each([
    ['', 0],
    ['12.50', 12.5],
    ['12,345.67', 12345.67],
  ])('is there once after a double tap, with "%s" as %d', async (typed, amount) => {
    const { recorded, replaceHash, sent } = openEditor('gifts/add')
    await fill('Sean O’Brien-Smith 2', 'Crème brûlée set', typed)
    await userEvent.dblClick(saveButton())
    await screen.findByText('Changes saved')
    await userEvent.click(saveButton())
    await waitFor(() => expect(replaceHash).toHaveBeenCalledWith('gifts'))
    expect(recorded()[0]).toMatchObject({ name: "Sean O'Brien-Smith 2", itemprice: amount })
    expect([recorded().length, sent('offline-gift').length]).toEqual([2, 1])
    expect(App.userData.gifts.list[0]).toMatchObject({ giver: "Sean O'Brien-Smith 2", total: amount })
  })

  it.each([
    ['added, also after an error', 'gifts/add', '', /could not confirm/, 2],
    ['changed after a warning', 'gifts/item', '8101', /could not check whether this has been changed/, 1],
  ])('can be %s, if the list is out of date and cannot be loaded', async (_, path, id, message, count) => {
    let isDown = path === 'gifts/add'
    const { service, recorded } = openEditor(path, id, {
      async answer(request) {
        const fails = request.url.includes('gifts_data') || (isDown && request.url.includes('offline-gift'))
        if (fails) return new Response('', { status: 500 })
        if (!request.url.includes('appuserdata')) return undefined
        const reply = await (await service.fetch(request)).text()
        return Response.json(JSON.parse(reply.replace('"needsRefresh":0', '"needsRefresh":1')))
      },
    })
    App.userData.gifts.needsRefresh = 1
    await fill(' II', ' set')
    await userEvent.click(saveButton())
    await screen.findByText(message)
    expect(recorded().map(({ name }) => name)).toEqual(['Grandpa Joe'])
    isDown = false
    await userEvent.click(saveButton())
    await screen.findByText('Changes saved')
    expect(recorded().map(({ name }) => name)).toContainEqual(expect.stringMatching(/II$/))
    expect([recorded().length, App.userData.gifts.needsRefresh]).toEqual([count, 0])
  })

  it('is there once although the response got lost and nothing could be loaded', async () => {
    const { recorded, connection } = openEditor('gifts/add')
    await fill('Mum', 'An envelope', '20')
    connection.breaks = true
    await userEvent.click(saveButton())
    await screen.findByText(/could not confirm/)
    Object.assign(connection, { breaks: false, losesChanges: false, losesLoads: false })
    await userEvent.click(saveButton())
    await screen.findByText('Changes saved')
    expect(recorded()).toHaveLength(2)
  })

  it('is not added beside an earlier version that arrived late, unless it is saved again', async () => {
    const { service, recorded } = openEditor('gifts/add', '', {
      answer({ url }) {
        if (isLate && url.includes('offline-gift'))
          throw Object.assign(new Error('timeout'), { code: 'ECONNABORTED' })
        return undefined
      },
    })
    let isLate = true
    await fill('Mum', 'An envelope', '20')
    await userEvent.click(saveButton())
    await screen.findByText(/could not confirm/)
    recordGift(service.couple, { giver: 'Mum', email: '', title: 'An envelope', amount: 20, thanked: false })
    isLate = false
    await userEvent.type(field('Amount (optional)'), '5')
    await userEvent.click(saveButton())
    await screen.findByText(/may have been saved after all/)
    expect(recorded()).toHaveLength(2)
    await userEvent.click(saveButton())
    await screen.findByText('Changes saved')
    expect(recorded()).toHaveLength(3)
  })

  it.each([
    [422, { data: { status: 'This giver is blocked.' } }, 'This giver is blocked.'],
    [200, { data: { status: 'This giver is blocked.' } }, 'This giver is blocked.'],
    [422, { message: 'Too long.' }, 'Too long.'],
  ])('shows why it was refused: %d %j', async (status, body, reason) => {
    openEditor('gifts/item', '8101', {
      answer: ({ url }) => (url.includes('offline-gift') ? Response.json(body, { status }) : undefined),
    })
    await userEvent.type(field('What was it?'), '!')
    await userEvent.click(saveButton())
    await screen.findByText(reason)
    await userEvent.click(screen.getByRole('button', { name: 'Delete' }))
    await screen.findByText(reason)
  })

  it('lists all errors in one line, and sends nothing', async () => {
    const { sent } = openEditor('gifts/add')
    await userEvent.type(field('Who gave it?'), 'Tom & Julia')
    await userEvent.type(field('Amount (optional)'), '1.500')
    await userEvent.click(saveButton())
    await screen.findByText(/^Please enter a valid number. .*name of the giver.*what the gift was\.$/)
    expect(sent('offline-gift')).toHaveLength(0)
  })

  it('keeps an amount that could not be read when its note is edited', async () => {
    const { service, recorded } = openEditor('gifts/item', '8101', {
      async answer(request) {
        if (!request.url.includes('appuserdata')) return undefined
        const reply = await (await service.fetch(request)).text()
        return Response.json(JSON.parse(reply.replace('"total":1234.5', '"total":"about 1200"')))
      },
    })
    recorded()[0]!.itemprice = 1234.5
    await reloadUserData()
    await userEvent.click(field('We have sent a thank-you note'))
    await userEvent.click(saveButton())
    await screen.findByText('Changes saved')
    expect(recorded()[0]).toMatchObject({ itemprice: 1234.5, parcel: { thanked: false } })
  })

  it('keeps a name that could not be typed when its note is edited', async () => {
    const { recorded } = openEditor('gifts/item', '8101')
    const [gift] = recorded()
    gift!.name = 'Zoë & Pat O’Brien'
    await reloadUserData()
    await userEvent.click(field('We have sent a thank-you note'))
    await userEvent.click(saveButton())
    await screen.findByText('Changes saved')
    expect(recorded()[0]).toMatchObject({ name: 'Zoë & Pat O’Brien', parcel: { thanked: false } })
  })

  it('can be changed and deleted', async () => {
    const { recorded, replaceHash, sent } = openEditor('gifts/item', '8101')
    expect([field('Who gave it?').value, saveButton().disabled]).toEqual(['Grandpa Joe', true])
    const box = field('We have sent a thank-you note')
    await userEvent.click(box)
    expect(saveButton().disabled).toBe(false)
    await userEvent.click(box)
    expect(saveButton().disabled).toBe(true)
    await userEvent.click(screen.getByRole('button', { name: 'Delete' }))
    await waitFor(() => expect(replaceHash).toHaveBeenCalledWith('gifts'))
    expect([recorded().length, sent('offline-gift').length]).toEqual([0, 1])
  })

  it('counts as deleted when the partner has deleted it already', async () => {
    const { service, replaceHash } = openEditor('gifts/item', '8101')
    service.couple.gifts.purchased = service.couple.gifts.purchased.filter(({ usercreated }) => !usercreated)
    await userEvent.click(screen.getByRole('button', { name: 'Delete' }))
    await waitFor(() => expect(replaceHash).toHaveBeenCalledWith('gifts'))
    expect(App.userData.gifts.list.some(({ usercreated }) => usercreated)).toBe(false)
  })
})

it.each([
  [{ giver_name: "O'Neil-2", gift_title: 'Vase' }, []],
  [{ giver_name: 'Tom & Ann', gift_title: 'Vase' }, ['giver_name']],
  [{ giver_name: ' ', gift_title: 'éé' }, ['giver_name', 'gift_title']],
  [{ giver_name: 'Ann', gift_title: 'é vase', giver_email: 'ann@' }, ['giver_email']],
])('finds in %j what is wrong: %j', (values, wrong) => {
  openClassicPage()
  expect(Object.keys(complaints({ ...blankGift(), ...values }))).toEqual(wrong)
})
