import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { openClassicPage } from '@tests/support/classicPage'
import { newestInTurn } from '@/shell/changes/newestInTurn'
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
        await vi.advanceTimersByTimeAsync(0)
      }
      open.push({ value, end })
    })
  return { open, send, sent: () => open.map(({ value }) => value) }
}

const marked: boolean[] = []
const isMarked = () => marked.at(-1) ?? false
const scope = effectScope()
const { open, send, sent } = server()
const saver = scope.run(() => useListSaver({ saveOrder: newestInTurn(send), remove: send }))!
const settle = () => vi.advanceTimersByTimeAsync(0)

beforeEach(() => {
  vi.useFakeTimers()
  openClassicPage()
  vi.spyOn(router, 'setDirty').mockImplementation((isDirty) => void marked.push(isDirty))
  open.length = 0
})
afterEach(() => vi.useRealTimers())

it('merges changes made during a request into the next one, and shows "saving" only if it is slow', async () => {
  for (const order of ['a', 'b', 'c', 'd']) {
    saver.sort(order)
    await settle()
  }
  expect(sent()).toEqual(['a'])
  expect([isMarked(), saver.toast.value.savingShow]).toEqual([true, false])
  await vi.advanceTimersByTimeAsync(1_000)
  expect(saver.toast.value.savingShow).toBe(true)
  await open[0]?.end()
  expect(sent()).toEqual(['a', 'd'])
  expect(isMarked()).toBe(true)
  await open[1]?.end()
  expect([isMarked(), saver.toast.value.savingShow, sent().length]).toEqual([false, false, 2])
})

it('retries the newest order and every failed deletion', async () => {
  saver.sort('a')
  await settle()
  saver.sort('b')
  saver.discard(7)
  await open[0]?.end(new Error())
  expect(sent()).toEqual(['a', 7])
  await open[1]?.end(new Error())
  expect([isMarked(), saver.toast.value.errorShow]).toEqual([true, true])
  saver.toast.value.onErrorButton()
  await settle()
  expect(sent().slice(2).sort()).toEqual([7, 'b'])
  await open[2]?.end()
  await open[3]?.end()
  expect([isMarked(), saver.toast.value.errorShow]).toEqual([false, false])
})

it('does not mark the next screen as unsaved once it is closed', async () => {
  saver.sort('a')
  await settle()
  scope.stop()
  marked.length = 0
  saver.sort('b')
  await open[0]?.end()
  await open[1]?.end(new Error())
  expect([sent(), marked]).toEqual([['a', 'b'], []])
})
