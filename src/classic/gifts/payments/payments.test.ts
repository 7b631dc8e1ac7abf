import userEvent from '@testing-library/user-event'
import { render, screen, waitFor } from '@testing-library/vue'
import { describe, expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { waysToPay } from '@service/records/money/giving'
import { App } from '../../shell/app'
import { router } from '../../shell/navigation/router'
import { reloadUserData } from '../../shell/start/appData'
import { checkCustomOption } from './customOption'
import PaymentsBalance from './PaymentsBalance.vue'
import PaymentsCustom from './PaymentsCustom.vue'
import PaymentsOffline from './PaymentsOffline.vue'

const field = (label: string | RegExp) => screen.getByLabelText<HTMLInputElement>(label)
const saveButton = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Save' })

function openScreen(component: object, ...page: Parameters<typeof openClassicPage>) {
  const opened = openClassicPage(...page)
  const setDirty = vi.spyOn(router, 'setDirty')
  render(component)
  const offered = () => waysToPay(opened.service.couple).map(({ name }) => name)
  return { ...opened, setDirty, offered }
}

describe('cash and checks', () => {
  async function showAddress() {
    await userEvent.click(field('Checks'))
    await userEvent.selectOptions(field(/mailing address/), 'Yes, show this address')
    await userEvent.type(field('Address line 1'), '12 Rose Lane')
    await userEvent.type(field('City'), 'Austin')
  }

  it('never keep a region of another country', async () => {
    const { service, sent, offered } = openScreen(PaymentsOffline)
    await showAddress()
    await userEvent.selectOptions(field('State or region'), 'Texas')
    await userEvent.selectOptions(field('Country'), 'Canada')
    await userEvent.click(saveButton())
    await waitFor(() => expect(field('State or region').classList).toContain('is-invalid'))
    expect(sent('payments_offline')).toHaveLength(0)

    await userEvent.selectOptions(field('Country'), 'Portugal')
    await userEvent.click(saveButton())
    await screen.findByText('Changes saved')
    expect(service.couple.settings.offline).toMatchObject({
      showsAddress: true,
      address: { line1: '12 Rose Lane', country: 'PT', regionid: '' },
    })
    expect(offered()).toEqual(['Card', 'Cash', 'Check'])
    expect(saveButton().disabled).toBe(true)
  })

  it('are saved although the response got lost', async () => {
    const { connection, offered } = openScreen(PaymentsOffline)
    await showAddress()
    await userEvent.selectOptions(field('State or region'), 'Texas')
    connection.losesChanges = true
    await userEvent.click(saveButton())
    await screen.findByText('Changes saved')
    expect([offered(), saveButton().disabled]).toEqual([['Card', 'Cash', 'Check'], true])
  })

  it.each([
    ['BALANCE', 1, ['Card']],
    [null, 0, ['Cash']],
  ])('can both be off while guests can give online: %s', async (online_payment_type, requests, ways) => {
    const alert = vi.fn()
    vi.stubGlobal('alert', alert)
    const { service, sent, offered } = openScreen(PaymentsOffline)
    service.couple.settings.payment_type.online_payment_type = online_payment_type
    App.userData.payments.online_payment_type = online_payment_type ?? ''
    await userEvent.click(field('Cash'))
    await userEvent.click(saveButton())
    await waitFor(() => expect(alert.mock.calls.length + sent('payments_offline').length).toBe(1))
    expect(sent('payments_offline')).toHaveLength(requests)
    await waitFor(() => expect(offered()).toEqual(ways))
  })

  it('send what was not edited of an address as it is stored', async () => {
    const { service } = openClassicPage()
    const { offline, payment_type } = service.couple.settings
    payment_type.usecheck = true
    const address = {
      ...offline.address,
      line1: '12 Rose Lane',
      city: 'Lisbon',
      country: 'PT',
      regionid: '77',
    }
    Object.assign(offline, { showsAddress: true, address })
    await reloadUserData()
    render(PaymentsOffline)
    await userEvent.click(field('Cash'))
    await userEvent.click(saveButton())
    await screen.findByText('Changes saved')
    expect(offline.address).toEqual(address)
    await userEvent.type(field('City'), ' 2')
    await userEvent.click(saveButton())
    await waitFor(() => expect(offline.address).toEqual({ ...address, city: 'Lisbon 2' }))
  })

  it('leave checks as they are when the server does not say whether they are on', async () => {
    const { service, sent } = openScreen(PaymentsOffline, 'settled', {
      async answer(request) {
        if (!request.url.includes('appuserdata')) return undefined
        const reply = await (await service.fetch(request)).text()
        return Response.json(JSON.parse(reply.replace('"check":', '"other":')))
      },
    })
    await userEvent.click(field('Cash'))
    await userEvent.click(saveButton())
    await screen.findByText('Changes saved')
    expect(sent('payments_offline')[0]?.body).toBe(
      'expectResponse=true&payments_cash=0&chk_payments_offline=1',
    )
  })

  it('keep the old settings when an error comes as a good reply', async () => {
    openScreen(PaymentsOffline, 'settled', {
      answer: ({ url }) => (url.includes('payments_offline') ? Response.json({ error: 'Busy' }) : undefined),
    })
    const before = App.userData.payments.check
    await userEvent.click(field('Checks'))
    await userEvent.click(saveButton())
    await screen.findByText(/there was an error/)
    expect(App.userData.payments.check).toEqual(before)
    expect([field('Checks').checked, saveButton().disabled]).toEqual([true, false])
  })
})

describe('the couple’s own way of paying', () => {
  it('opens switched on, is saved with a whole link, and keeps its texts when it is switched off', async () => {
    const { setDirty, service, sent } = openScreen(PaymentsCustom)
    expect(setDirty).toHaveBeenLastCalledWith(true, expect.anything())
    await userEvent.type(field('Name of the payment option'), 'Ferry Fund')
    await userEvent.type(field(/^Web address/), 'ferry.example.com')
    await userEvent.type(field(/^Instructions/), 'Ask Ben.')
    await userEvent.click(saveButton())
    await screen.findByText('Changes saved')
    expect(field(/^Web address/).value).toBe('http://ferry.example.com')
    expect(setDirty).toHaveBeenLastCalledWith(false, expect.anything())
    expect(waysToPay(service.couple).at(-1)?.name).toBe('Ferry Fund')

    await userEvent.click(field(/^Offer my own/))
    expect([field(/^Instructions/).value, field(/^Instructions/).disabled]).toEqual(['', true])
    await userEvent.click(saveButton())
    await waitFor(() => expect(sent('payments_custom')).toHaveLength(2))
    expect(sent('payments_custom')[1]?.body).toBe('expectResponse=true&chk_payments_custom=0')
    await waitFor(() => expect(saveButton().disabled).toBe(true))
    await userEvent.click(field(/^Offer my own/))
    expect(field(/^Instructions/).value).toBe('Ask Ben.')
  })

  it.each([
    [{ instructions: 'x'.repeat(1000) }, []],
    [{ instructions: 'x'.repeat(1001), link: 'HTTPS://a.example/?b' }, ['instructions']],
    [{ name: '', link: 'ferry' }, ['name', 'link']],
    [{ used: false, name: '', link: 'ferry' }, []],
  ])('finds in %o what is wrong: %j', (typed, wrong) => {
    const errors = checkCustomOption({ used: true, name: 'Ferry', link: '', instructions: 'Ask.', ...typed })
    expect(Object.entries(errors).flatMap(([name, isWrong]) => (isWrong ? name : []))).toEqual(wrong)
  })
})

it.each([
  [{ wishvale: 0.1, target: 0.2 }, '$0.3'],
  [{ wishvale: 12.5, target: 0 }, '$12.5'],
  [{ wishvale: 0, target: 0 }, undefined],
])('shows the wallet with %o as %s', (remaining, shown) => {
  openClassicPage()
  App.userData.balance.remaining = remaining
  render(PaymentsBalance)
  expect(screen.queryByText(/^\$/)?.textContent).toBe(shown)
  expect(screen.queryByRole('button', { name: 'Redeem' }) !== null).toBe(shown !== undefined)
})
