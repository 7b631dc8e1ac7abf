import { screen } from '@testing-library/vue'
import userEvent from '@testing-library/user-event'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { classicAppData } from '@service/records/classic/classic'
import { createService } from '@service/service'
import { openClassicPage } from '@tests/support/classicPage'
import { useLocalService } from '@tests/support/localService'
import { NO_TRACE } from '@/shell/changes/confirmed'
import { takeSessionEnd } from '@/shell/session/sessionEnd'
import * as ending from '@/shell/session/signOut'
import { App } from '../app'
import { getAppData, onAppData, reloadUserData } from './appData'
import { router } from '../navigation/router'
import { addPageStyle } from '../tools/pageStyle'
import { inUserData, sendForm, sendJson } from '../requests/changes'
import { classicApiClient, formClient, formFields } from '../requests/clients'

const drawn = vi.fn()

beforeEach(() => {
  vi.spyOn(console, 'error').mockReturnValue()
  drawn.mockReset()
  onAppData(drawn)
  App.isApp = true
})

describe('the data of a classic page', () => {
  it('is available before the page is rendered', async () => {
    useLocalService(formClient)
    drawn.mockImplementation(() => expect(App.userData.personal_r1_fname).toBe('Ana'))
    await getAppData()
    expect(drawn).toHaveBeenCalledOnce()
    expect(document.body.classList).toContain('hotelInfoB')
  })

  it.each([
    ['a refusal', 401, 'forgetSession'],
    ['an answer that looks fine', 200, 'signUserOut'],
  ] as const)('ends the session when the server says so with %s', async (_how, status, way) => {
    const end = vi.spyOn(ending, way).mockReturnValue()
    useLocalService(formClient, () => new Response('You must be signed in to make changes.', { status }))
    void getAppData()
    await vi.waitFor(() => expect(end).toHaveBeenCalledOnce())
    expect(takeSessionEnd()).toBe(true)
    expect(drawn).not.toHaveBeenCalled()
    expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull()
  })

  const missing = undefined
  it.each<[string, object, object]>([
    [
      'null for empty texts',
      { wedding_date: null, contact_name: null },
      { wedding_date: '', contact_name: '' },
    ],
    ['texts for numbers', { userid: 7, ceremony_zip: 8600 }, { userid: 7, ceremony_zip: '8600' }],
    ['"0" for a flag', { useSite: '1', needToSetupAccount: '0' }, { useSite: 1, needToSetupAccount: 0 }],
    ['no currency yet', { payments: { countrycode: 'US' } }, { payments: { currencycode: '' } }],
    ['no gifts', { gifts: missing }, { gifts: { list: [] } }],
    [
      'null for empty lists',
      { regitems: { type: 0, list: null, section_list: null }, contacts: { contacts: null, groupNames: [] } },
      { regitems: { list: [], section_list: [] }, contacts: { contacts: [] } },
    ],
    [
      'no highest price',
      { rid: null, currency: { code: 'USD' } },
      { currency: { maximum_amount: Infinity } },
    ],
    ['no place', { geo: missing, feature: [] }, { geo: { country: '' } }],
    ['no link list', { registryLinks: missing, hotelLinks: null }, { registryLinks: [], hotelLinks: [] }],
    [
      'a link of another kind',
      { registryLinks: [{ id: 4 }, { name: 'Target', link: null }] },
      { registryLinks: [{ name: '' }, { name: 'Target', link: '' }] },
    ],
    [
      'a list with gaps, and one missing',
      { regitems: { list: { 0: { id: '5' }, 2: { id: 6, price: '', brandid: '0' } }, section_list: [] } },
      {
        regitems: {
          list: [
            { id: '5', name: '', price: null },
            { id: 6, price: null },
          ],
          giftcardBrands: [],
        },
      },
    ],
  ])('opens the page with %s', async (_habit, sent, read) => {
    const { couple } = createService()
    const { userData, ...appData } = classicAppData(couple, '')
    const texts = { lbl_new: { en_US: 'New', es_US: null }, lbl_old: null }
    const reply = {
      appData: {
        ...appData,
        xlationStrings: texts,
        levelData: missing,
        supportedCountries: { PT: { name: 'Portugal' } },
        userData: { ...userData, ...sent },
      },
      styleData: { style: null },
    }
    useLocalService(formClient, () => Response.json(reply))
    await getAppData()
    expect(drawn).toHaveBeenCalledOnce()
    expect(App).toMatchObject({
      userData: read,
      xlationStrings: { lbl_new: { en_US: 'New', es_US: '' } },
      levelData: { presets: [] },
      supportedCountries: { PT: { regions: [] } },
    })
  })

  it('contains a change that was made while it was being reloaded', async () => {
    let arrive: () => void = () => undefined
    const late = new Promise<void>((resolve) => (arrive = resolve))
    let isFirst = true
    const { service } = openClassicPage('settled', {
      async answer(request) {
        if (!isFirst || !request.url.includes('appuserdata')) return undefined
        isFirst = false
        const reply = await service.fetch(request)
        await late
        return reply
      },
    })
    const reload = reloadUserData()
    await sendForm('/users/registry/greeting', { greeting: 'Hello!' }, { ifLost: inUserData(() => true) })
    arrive()
    await reload
    expect(App.userData.txt_greeting).toBe('Hello!')
  })

  it('keeps the gifts if the server sends them empty and out of date, and loads them only for their own screens', async () => {
    const { service, sent } = openClassicPage('settled', {
      async answer(request) {
        if (!request.url.includes('appuserdata')) return undefined
        const reply = (await (await service.fetch(request)).json()) as { appData: typeof App }
        Object.assign(reply.appData.userData.gifts, { list: null, needsRefresh: '1' })
        return Response.json(reply)
      },
    })
    const { length } = App.userData.gifts.list
    service.couple.gifts.purchased.shift()
    router.recognizedPath = 'edit/greeting'
    await reloadUserData()
    expect([App.userData.gifts.list.length, sent('gifts_data')]).toEqual([length, []])
    router.recognizedPath = 'gifts'
    await reloadUserData()
    expect(App.userData.gifts).toMatchObject({ list: { length: length - 1 }, needsRefresh: 0 })
  })

  it('keeps the photo that was just cropped for sharing', async () => {
    openClassicPage()
    App.userData.meme.intention = { photo: 602 }
    await reloadUserData()
    expect(App.userData.meme.intention.photo).toBe(602)
  })

  it('is reloaded for a save although the server fails for a moment', async () => {
    const failures = [new Response('', { status: 503 }), new Response('', { status: 502 })]
    const { service } = openClassicPage('settled', {
      answer: ({ url }) => (url.includes('appuserdata') ? failures.shift() : undefined),
    })
    service.couple.detail.date = '2031-05-04'
    await reloadUserData()
    expect(App.userData.wedding_date).toBe('5/4/2031')
  })

  it('can be loaded again after an error, and all callers get the result', async () => {
    const failures = [
      new Response('', { status: 500 }),
      Response.json({ appData: {} }),
      new Response('<h1>Bad gateway</h1>'),
    ]
    useLocalService(formClient, () => failures.shift())
    localStorage.setItem('lang', 'es_US')
    const waiting = [vi.fn(), vi.fn()]
    for (const goOn of waiting) void getAppData().then(goOn)
    const retry = await screen.findByRole('button', { name: 'Reintentarlo' })
    await userEvent.click(retry)
    await vi.waitFor(() => expect(failures).toHaveLength(0))
    expect(drawn).not.toHaveBeenCalled()
    await userEvent.click(retry)
    await vi.waitFor(() => expect(waiting.map((goOn) => goOn.mock.calls.length)).toEqual([1, 1]))
    expect(drawn).toHaveBeenCalledOnce()
  })
})

describe('a request', () => {
  const host = 'https://service.example/'

  async function sent(client: typeof formClient, url: string, isApp: boolean) {
    App.isApp = isApp
    App.wvHost = host
    localStorage.setItem('token', 'secret')
    const { config } = await client.post(
      url,
      { name: 'Ana' },
      {
        adapter: (config) => Promise.resolve({ config, data: '', status: 200, statusText: '', headers: {} }),
      },
    )
    return config
  }

  it.each([
    ['/SendInfo/x?j=1', 'SendInfo/x?j=1'],
    ['SendInfo/x', 'SendInfo/x'],
    ['https://elsewhere.example/a/b?c=https://d.example', 'a/b?c=https://d.example'],
    ['https://elsewhere.example', ''],
  ])('from the app to %s goes to the server', async (url, path) => {
    for (const client of [formClient, classicApiClient]) {
      const { url: address, headers } = await sent(client, url, true)
      expect(address).toBe(host + path)
      expect(headers.get('Authorization')).toBe('Bearer secret')
      expect(headers.has('X-CSRF-TOKEN')).toBe(false)
    }
  })

  it('from the web site carries its token and stays on its host', async () => {
    document.head.innerHTML = '<meta name="csrf-token" content="fresh">'
    const { url, headers } = await sent(classicApiClient, 'users/setup/save', false)
    expect(new URL(url ?? '', location.href).href).toBe(`${location.origin}/users/setup/save`)
    expect(headers.get('X-CSRF-TOKEN')).toBe('fresh')
    expect(headers.has('Authorization')).toBe(false)
  })

  it('that changes something carries the token of the web site with any method', async () => {
    App.isApp = false
    document.head.innerHTML = '<meta name="csrf-token" content="fresh">'
    const tokens: unknown[] = []
    useLocalService(classicApiClient, ({ method, headers }) => {
      tokens.push([method, headers.get('X-CSRF-TOKEN')])
      return Response.json({})
    })
    for (const method of ['get', 'delete'])
      await sendJson('/users/registry/x', undefined, { method, ifLost: NO_TRACE })
    expect(tokens).toEqual([
      ['GET', 'fresh'],
      ['DELETE', 'fresh'],
    ])
  })

  it('sends a form with every field, lists and records in brackets', () => {
    const form = formFields({
      a: null,
      b: false,
      list: [{ id: 1 }, { id: 2 }],
      ids: [3, 4],
      who: { first: 'Ana' },
    })
    expect(decodeURIComponent(form.toString())).toBe(
      'a=&b=false&list[0][id]=1&list[1][id]=2&ids[]=3&ids[]=4&who[first]=Ana',
    )
  })
})

it('adds only style elements of the markup, and loads their pictures from the server', () => {
  document.head.innerHTML = ''
  addPageStyle(
    `<script>alert(1)</script><style>a { b: URL(/x.png) url('/y.png') url(z.png) url(//cdn/q.png) }</style>`,
    'https://service.example/',
  )
  expect(document.head.innerHTML).toBe(
    `<style>a { b: url(https://service.example/x.png) url('https://service.example/y.png') url(z.png) url(//cdn/q.png) }</style>`,
  )
})
