import { beforeEach, describe, expect, it, vi } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { setPageGlobal } from '@/platform/pageGlobals'
import { App } from '../app'
import { formClient } from '../requests/clients'
import { getAppValue } from './appValue'
import { intercomClient } from './intercomClient'
import { loadPreviewData } from './preview'

beforeEach(() => {
  openClassicPage()
})

it('reads a value along a path, also one that counts as nothing', () => {
  Object.assign(App.userData.payments, { wepay: { used: 0 } })
  expect(getAppValue('userData.payments.wepay.used', 7)).toBe(0)
  expect(getAppValue('userData.payments.barter.used', 7)).toBe(7)
})

it('retries the preview of the page a few times', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  vi.spyOn(console, 'error').mockReturnValue()
  const replies = [500, 500, 200]
  const preview = { bodyClass: 'coast', bodyHTML: '<p>Hello</p>', customcover: { id: 3 }, allthemestyles: '' }
  const get = vi.spyOn(formClient, 'get').mockImplementation(() => {
    return replies.shift() === 200 ? Promise.resolve({ data: preview }) : Promise.reject(new Error('down'))
  })
  const loaded = loadPreviewData()
  await vi.runAllTimersAsync()
  await loaded
  expect(App.userData.design).toEqual({ bodyClass: 'coast', bodyHTML: '<p>Hello</p>' })
  expect(App.userData.designselection.customcover).toEqual({ id: 3 })

  App.userData.design.bodyClass = ''
  get.mockClear()
  const failed = expect(loadPreviewData()).rejects.toThrow('down')
  await vi.runAllTimersAsync()
  await failed
  expect(get).toHaveBeenCalledTimes(4)
  vi.useRealTimers()
})

it('ignores a preview that is no longer needed or outdated', async () => {
  const answers: ((reply: object) => void)[] = []
  vi.spyOn(formClient, 'get').mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  const drawn = (bodyHTML: string) => ({ data: { bodyClass: 'coast', bodyHTML, customcover: null } })
  let isWanted = true
  const loads = [loadPreviewData(), loadPreviewData(() => isWanted)]
  answers[0]!(drawn('old'))
  await loads[0]
  expect(App.userData.design.bodyHTML).toBe('')
  isWanted = false
  answers[1]!(drawn('late'))
  await loads[1]
  expect(App.userData.design.bodyHTML).toBe('')
})

describe('the support chat', () => {
  const sent: unknown[][] = []

  beforeEach(() => {
    sent.length = 0
    App.intercom = { appId: 'chat', clientHash: 'hash' }
    setPageGlobal('Intercom', (...command: unknown[]) => sent.push(command))
  })

  it('signs in again after ten updates', () => {
    intercomClient.boot()
    for (let update = 0; update < 11; update++) intercomClient.updateGCItems()
    expect(sent.map(([command]) => command)).toEqual([
      'boot',
      ...Array<string>(10).fill('update'),
      'shutdown',
      'boot',
      'update',
    ])
  })

  it('sends only the known details of the destination', () => {
    intercomClient.updateDestination()
    intercomClient.updateDestination({ destination: 'Null Island', latitude: 0, longitude: 5 })
    expect(sent).toEqual([['update', { honeymoon_longitude: 5, honeymoon_destination: 'Null Island' }]])
  })

  it('does not affect a page without a session', () => {
    setPageGlobal('Intercom', undefined)
    expect(() => {
      intercomClient.boot()
      intercomClient.updateCurrency()
    }).not.toThrow()
  })
})
