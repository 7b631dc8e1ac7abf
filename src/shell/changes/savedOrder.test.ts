import { expect, it, vi } from 'vitest'
import { orderSaver } from './savedOrder'

/** A list on the server, two phones that sort it, and requests that wait until the test lets them go on. */
function sharedList(...entries: string[]) {
  const server = { order: entries, isDown: false, loads: 0, sends: 0 }
  const waiting: (() => void)[] = []
  const answer = () => new Promise<void>((resolve) => waiting.push(resolve))

  function phone() {
    let loaded = [...server.order]
    let shown = loaded
    const moves = orderSaver(
      async () => {
        server.loads++
        await answer()
        loaded = [...server.order]
      },
      () => loaded,
      async (order) => {
        server.sends++
        await answer()
        if (server.isDown) throw new Error('down')
        server.order = order
      },
    )()
    return function move(entry: string, to: number) {
      shown = shown.filter((one) => one !== entry)
      shown.splice(to, 0, entry)
      moves.add(entry, shown)
      return moves.save()
    }
  }

  /** Lets the next request end. */
  async function next() {
    await vi.waitFor(() => expect(waiting).not.toEqual([]))
    waiting.shift()!()
    await new Promise((resolve) => setTimeout(resolve))
  }
  async function finish(saves: Promise<void>[]) {
    let isDone = false
    const all = Promise.all(saves).finally(() => (isDone = true))
    all.catch(() => undefined)
    while (!isDone) {
      waiting.shift()?.()
      await new Promise((resolve) => setTimeout(resolve))
    }
    await all
  }
  return { server, phone, next, finish }
}

it.each([0, 1, 2])('saves the moves that are made after %i responses, also one back', async (responses) => {
  const { server, phone, next, finish } = sharedList('a', 'b', 'c', 'd')
  const move = phone()
  const saves = [move('a', 3), move('b', 1)]
  for (let count = 0; count < responses; count++) await next()
  saves.push(move('a', 0), move('d', 1))
  await finish(saves)
  expect(server.order.join('')).toBe('adcb')
})

it('repeats a failed move with the next one, and reports the failure only if that fails, too', async () => {
  const { server, phone, next, finish } = sharedList('a', 'b', 'c', 'd')
  const move = phone()
  server.isDown = true
  const first = move('a', 1)
  await next()
  const second = move('d', 0)
  await next()
  await next()
  server.isDown = false
  await finish([first, second])
  expect(server.order.join('')).toBe('dbac')

  server.isDown = true
  await expect(finish([move('c', 0)])).rejects.toThrow('down')
  server.isDown = false
  await finish([move('a', 0)])
  expect(server.order.join('')).toBe('acdb')
})

it.each([
  ['neighbours', [['b', 0]], [['d', 2]], 'bdac'],
  ['one to the end, the last to the front', [['a', 3]], [['d', 0]], 'dbca'],
  ['the entry that the other one has followed', [['a', 1]], [['b', 3]], 'acdb'],
  ['the same entry to the same place', [['a', 1]], [['a', 1]], 'bacd'],
  ['one up and partly down again', [['d', 0], ['d', 2]], [['a', 1]], 'badc'], // prettier-ignore
] as [string, [string, number][], [string, number][], string][])(
  'keeps the moves of both partners: %s',
  async (_, theirs, mine, merged) => {
    const { server, phone, finish } = sharedList('a', 'b', 'c', 'd')
    const [moveThere, moveHere] = [phone(), phone()]
    await finish(theirs.map((move) => moveThere(...move)))
    await finish(mine.map((move) => moveHere(...move)))
    expect(server.order.join('')).toBe(merged)
  },
)

it('sends a move again if the partner has saved his in the same moment', async () => {
  const { server, phone, next, finish } = sharedList('a', 'b', 'c', 'd')
  const [mine, theirs] = [phone(), phone()]
  const saves = [mine('a', 3), theirs('b', 0)]
  for (let count = 0; count < 4; count++) await next()
  await finish(saves)
  await finish([vi.waitFor(() => expect(server.order.join('')).toBe('bcda'))])
})

it('takes three requests for quick moves, and a move during the last one saves a load', async () => {
  const { server, phone, next, finish } = sharedList('a', 'b', 'c', 'd')
  const move = phone()
  const saves = [move('a', 3), move('b', 1), move('d', 0)]
  await next()
  await next()
  await Promise.all(saves)
  expect(server).toMatchObject({ loads: 2, sends: 1 })
  await finish([move('c', 0)])
  expect(server).toMatchObject({ order: ['c', 'd', 'b', 'a'], loads: 3, sends: 2 })
})
