/*
 * Drives the list saver against a hand-operated server, checking what is sent, when the screen
 * counts as unsaved and what the toast shows. A request made through `send` stays open until a
 * test ends it by its position in `open`, and the router's `setDirty` is replaced by a recorder
 * that fills `marked`. Both arrays are shared by the tests and emptied before each one. Time is
 * faked, so nothing moves on until a test advances the timers.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { openClassicPage } from '@tests/support/classicPage'
import { orderSaver } from '@/shell/changes/savedOrder'
import { router } from '../shell/navigation/router'
import { useListSaver } from './useListSaver'

/** Requests that stay pending until the test ends them. */
function server() {
  const open: { value: unknown; end: (error?: Error) => Promise<void> }[] = []
  const send = (value: unknown) =>
    new Promise<void>((resolve, reject) => {
      const end = async (error?: Error) => {
        if (error) reject(error)
        else resolve()
        // Advancing by zero lets the promise callbacks run, so the saver has reacted to the answer
        // before the test goes on.
        await vi.advanceTimersByTimeAsync(0)
      }
      open.push({ value, end })
    })
  return { open, send, sent: () => open.map(({ value }) => value) }
}

const marked: boolean[] = []
const isMarked = () => marked.at(-1) ?? false
const { open, send, sent } = server()

/** A list of "a", "b" and "c". `sort` moves "a" in it. */
function openList() {
  // The scope stands in for a component: stopping it ends the saver's watchers as closing the
  // screen would.
  const scope = effectScope()
  let stored = ['a', 'b', 'c']
  const order = orderSaver<string>(
    async () => undefined,
    () => stored,
    async (keys) => {
      await send(keys.join(''))
      // Reached only if the request succeeds, so a failed save leaves the stored order as it was.
      stored = keys
    },
  )()
  const saver = scope.run(() => useListSaver({ saveOrder: order.save, remove: send }))!
  async function sort(shown: string) {
    // Spreading splits the text into keys: "bac" becomes b, a, c.
    order.add('a', [...shown])
    saver.sort()
    await vi.advanceTimersByTimeAsync(0)
  }
  return { ...saver, sort, close: () => scope.stop() }
}

beforeEach(() => {
  vi.useFakeTimers()
  openClassicPage()
  vi.spyOn(router, 'setDirty').mockImplementation((isDirty) => void marked.push(isDirty))
  // Emptied in place, because `send` and `sent` hold on to this same `open` array.
  open.length = marked.length = 0
})
afterEach(() => vi.useRealTimers())

it('merges changes made during a request into the next one, and shows "saving" only if it is slow', async () => {
  const { sort, toast } = openList()
  // The first order goes out at once. The other three wait for it and end up as one request with
  // the last order, "bca".
  for (const order of ['bac', 'bca', 'bac', 'bca']) await sort(order)
  expect(sent()).toEqual(['bac'])
  expect([isMarked(), toast.value.savingShow]).toEqual([true, false])
  await vi.advanceTimersByTimeAsync(1_000)
  expect(toast.value.savingShow).toBe(true)
  await open[0]?.end()
  expect(sent()).toEqual(['bac', 'bca'])
  expect(isMarked()).toBe(true)
  await open[1]?.end()
  expect([isMarked(), toast.value.savingShow, sent().length]).toEqual([false, false, 2])
})

it('retries the newest order and every failed deletion', async () => {
  const { sort, discard, toast } = openList()
  await sort('bac')
  discard(7)
  await open[0]?.end(new Error())
  await open[1]?.end(new Error())
  expect([sent(), isMarked(), toast.value.errorShow]).toEqual([['bac', 7], true, true])
  toast.value.onErrorButton()
  await vi.advanceTimersByTimeAsync(0)
  // The first two requests are the failed ones. Sorting makes the check independent of which retry
  // goes out first; numbers are compared as text, so 7 comes before "bac".
  expect(sent().slice(2).sort()).toEqual([7, 'bac'])
  await open[2]?.end()
  await open[3]?.end()
  expect([isMarked(), toast.value.errorShow]).toEqual([false, false])
})

it('does not mark the next screen as unsaved once it is closed', async () => {
  const { sort, close } = openList()
  await sort('bac')
  close()
  // Emptied after closing, so that only marks set from then on count.
  marked.length = 0
  await sort('bca')
  await open[0]?.end()
  await open[1]?.end(new Error())
  // The waiting order is still sent after closing, but neither it nor its failure marks anything.
  expect([sent(), marked]).toEqual([['bac', 'bca'], []])
})
