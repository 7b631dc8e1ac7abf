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

  it.each([new RefusedError({}, 500), new NoAnswerError()])(
    'can be made twice after a %s',
    async (failure) => {
      await reload()
      send.mockRejectedValueOnce(failure)
      await expect(add(failure.name)).rejects.toBe(failure)
      await add(failure.name)
      await add(failure.name)
      expect(server.names.slice(-2)).toEqual([failure.name, failure.name])
    },
  )

  it('keeps its key after an error if an earlier attempt may still be carried out', async () => {
    const keys = new Set<string | undefined>()
    async function attempt(failure: Error) {
      const trace = additions('Zoe', (added) => added.some(({ name }) => name === 'Zoe'))
      keys.add(trace.send_key)
      await expect(confirmed(() => Promise.reject(failure), trace)).rejects.toThrow()
    }
    await reload()
    await attempt(new NoAnswerError('timeout', undefined, true))
    await attempt(new RefusedError({}, 500))
    await attempt(new RefusedError({}, 429))
    await attempt(new NoAnswerError())
    expect(keys.size).toBe(1)
  })

  it('that has failed is not taken for another one', async () => {
    const addPhoto = (name: string) =>
      confirmed(
        () => send(name),
        additions(name, (added) => added.length > 0),
      )
    await reload()
    send.mockRejectedValueOnce(new RefusedError({}, 500))
    await expect(addPhoto('cake.jpg')).rejects.toThrow(RefusedError)
    await addPhoto('beach.jpg')
    await addPhoto('cake.jpg')
    expect(server.names.slice(-2)).toEqual(['beach.jpg', 'cake.jpg'])
  })
})

it('adds the key of an addition to the body, whatever its type', () => {
  const trace = { reload: async () => undefined, isMade: () => true, send_key: 'k' }
  expect(withSendKey({ name: 'Mia' }, trace)).toEqual({ name: 'Mia', send_key: 'k' })
  expect(withSendKey({ send_key: 'own' }, trace)).toEqual({ send_key: 'own' })
  expect(withSendKey(new URLSearchParams('a=1'), trace).toString()).toBe('a=1&send_key=k')
  expect(withSendKey({ name: 'Mia' }, NO_TRACE)).toEqual({ name: 'Mia' })
})
