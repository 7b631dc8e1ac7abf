import { beforeEach, describe, expect, it, vi } from 'vitest'
import { NoAnswerError, RefusedError, type UnconfirmedError } from '../failures'
import { confirmed, NO_TRACE, withSendKey } from './confirmed'
import { additionsTo, holdsFields } from './traces'

const lost = () => Promise.reject(new NoAnswerError())
const timedOut = () => Promise.reject(new NoAnswerError('timeout', undefined, true))

describe('a change whose response gets lost', () => {
  const record = { city: '', isHidden: '0' as unknown }
  const sent = { city: ' Porto ', isHidden: true }
  const serverHolds = (held: object) => async () => void Object.assign(record, held)
  beforeEach(() => void Object.assign(record, { city: '', isHidden: '0' }))

  it.each<[string, () => Promise<unknown>, () => Promise<unknown>, string | undefined]>([
    ['was made', lost, serverHolds({ city: 'Porto', isHidden: 1 }), undefined],
    ['was made in part', lost, serverHolds({ city: 'Porto' }), 'NoAnswerError'],
    ['was made before the timeout', timedOut, serverHolds(sent), undefined],
    ['can still be made after the timeout', timedOut, serverHolds({}), 'UnconfirmedError'],
    ['was stored in another form', lost, serverHolds({ city: 'Oporto', isHidden: 1 }), 'UnconfirmedError'],
    ['was refused', () => Promise.reject(new RefusedError({}, 422)), serverHolds(sent), 'RefusedError'],
    ['met a server error', () => Promise.reject(new RefusedError({}, 500)), serverHolds(sent), undefined],
    ['cannot be confirmed by a reload', lost, lost, 'UnconfirmedError'],
  ])('%s', async (_, send, reload, failure) => {
    const outcome = confirmed(
      send,
      holdsFields(reload, () => record, sent),
    )
    if (failure) await expect(outcome).rejects.toMatchObject({ name: failure })
    else await expect(outcome).resolves.toBeUndefined()
  })

  it('is looked up once the phone is online again', async () => {
    const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
    const reload = vi.fn(serverHolds(sent))
    const outcome = confirmed(
      lost,
      holdsFields(reload, () => record, sent),
    )
    await new Promise((resolve) => setTimeout(resolve))
    expect(reload).not.toHaveBeenCalled()
    onLine.mockReturnValue(true)
    window.dispatchEvent(new Event('online'))
    await expect(outcome).resolves.toBeUndefined()
  })

  it('stays unknown after a timeout, also if the record can be loaded only later', async () => {
    const reload = vi.fn(serverHolds({})).mockImplementationOnce(lost)
    const trace = holdsFields(reload, () => record, sent)
    const failure = await confirmed(timedOut, trace).catch((error: unknown) => error as UnconfirmedError)
    expect(await failure?.lookUp?.()).toBeUndefined()
    Object.assign(record, sent)
    expect(await failure?.lookUp?.()).toBe(true)
  })

  it('stays unknown if the record cannot tell, and fails with the original error without a trace', async () => {
    const trace = { reload: async () => undefined, isMade: () => undefined }
    await expect(confirmed(lost, trace)).rejects.toMatchObject({ name: 'UnconfirmedError' })
    await expect(confirmed(lost, NO_TRACE)).rejects.toMatchObject({ name: 'NoAnswerError' })
  })
})

describe('an addition', () => {
  const server = { names: ['Mia'], isDown: false }
  let loaded: { id: number; name: string }[] | undefined
  const send = vi.fn(async (name: string) => {
    server.names.push(name)
    if (server.isDown) throw new NoAnswerError()
  })
  const reload = async () => {
    if (server.isDown) throw new NoAnswerError()
    loaded = server.names.map((name, id) => ({ id, name }))
  }
  const additions = additionsTo(reload, () => loaded)
  const add = (name: string) =>
    confirmed(
      () => send(name),
      additions(name, (added) => added.some((entry) => entry.name === name)),
    )

  it('is not sent again if an earlier attempt with an unknown outcome has succeeded', async () => {
    await reload()
    server.isDown = true
    await expect(add('Mia')).rejects.toMatchObject({ name: 'UnconfirmedError' })
    await expect(add('Mia')).rejects.toMatchObject({ name: 'UnconfirmedError' })
    server.isDown = false
    await add('Mia')
    expect(server.names).toEqual(['Mia', 'Mia'])
    await add('Mia')
    expect(server.names).toEqual(['Mia', 'Mia', 'Mia'])
    expect(send).toHaveBeenCalledTimes(2)
  })
})

it('adds the key of an addition to the body, whatever its type', () => {
  const trace = { reload: async () => undefined, isMade: () => true, send_key: 'k' }
  expect(withSendKey({ name: 'Mia' }, trace)).toEqual({ name: 'Mia', send_key: 'k' })
  expect(withSendKey({ send_key: 'own' }, trace)).toEqual({ send_key: 'own' })
  expect(withSendKey(new URLSearchParams('a=1'), trace).toString()).toBe('a=1&send_key=k')
  expect(withSendKey({ name: 'Mia' }, NO_TRACE)).toEqual({ name: 'Mia' })
})
