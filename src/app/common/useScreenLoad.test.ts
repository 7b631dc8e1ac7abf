/*
 * Runs `useScreenLoad` on small fake stores and counts their loads. Screens are effect scopes:
 * stopping one stands for leaving the screen. Failures are followed by an "online" event, which
 * starts the next try without a wait. The last test moves the clock to make live data old.
 */
import { effectScope, nextTick, reactive } from 'vue'
import { expect, it, onTestFinished, vi } from 'vitest'
import { RefusedError } from '@/shell/failures'
import { noteNewScreen, useScreenLoad } from './useScreenLoad'

/**
 * It has to be reactive, because `useScreenLoad` watches `_ts` and `isOutdated`. As in a store,
 * `ensure` loads only while `_ts` is 0.
 */
function module(_ts = 0) {
  const one = reactive({
    _ts,
    load: vi.fn<() => Promise<void>>(async () => void (one._ts = 1)),
    ensure: async (): Promise<unknown> => one._ts > 0 || one.load(),
  })
  return one
}

it('loads what is missing, and when asked to everything but what is only needed once', async () => {
  const [there, missing, once] = [module(1), module(), module()]
  const { isLoading, ensureData, loadData } = useScreenLoad([there, missing], [once])
  const loading = ensureData()
  expect(isLoading.value).toBe(true)
  await loading
  expect(isLoading.value).toBe(false)
  void ensureData()
  expect(isLoading.value).toBe(false)
  await loadData()
  // `there` is loaded only by `loadData`, `missing` by both calls, and `once` only by
  // `ensureData`, because it is no longer missing afterwards.
  expect([there, missing, once].map(({ load }) => load.mock.calls.length)).toEqual([1, 2, 1])
})

it('says that a load has failed, and goes on by itself once the phone is online', async () => {
  const failing = module()
  failing.load.mockRejectedValueOnce(new Error('down'))
  const { isLoading, loadingError, ensureData } = useScreenLoad([failing])
  // This promise stays open through the failure and resolves with true after the later success, so
  // it is awaited only at the end.
  const isThere = ensureData()
  await vi.waitFor(() => expect([isLoading.value, loadingError.value]).toEqual([false, true]))
  window.dispatchEvent(new Event('online'))
  expect(await isThere).toBe(true)
  expect(loadingError.value).toBe(false)
})

it('hides an error when loading again, and when the data was loaded by another tile', async () => {
  const failing = module()
  failing.load.mockRejectedValue(new Error('down'))
  const { isLoading, loadingError, ensureData, loadData } = useScreenLoad([failing])
  void ensureData()
  await vi.waitFor(() => expect(loadingError.value).toBe(true))
  void loadData()
  expect([isLoading.value, loadingError.value]).toEqual([true, false])
  await vi.waitFor(() => expect(loadingError.value).toBe(true))
  // Setting `_ts` stands for a load by another tile. The watcher clears the error on the next
  // tick.
  failing._ts = 1
  await nextTick()
  expect(loadingError.value).toBe(false)
})

it('loads outdated data again without covering it, until the screen was left', async () => {
  const outdated = Object.assign(module(1), { isOutdated: false })
  const scope = effectScope()
  const { loadingError } = scope.run(() => useScreenLoad([outdated]))!
  // With `_ts` at 1, the usual `ensure` would load nothing, so outdated data needs one that does.
  outdated.ensure = outdated.load
  outdated.load.mockRejectedValue(new Error('down'))
  const triesOnline = async () => {
    // This resets the count but keeps the rejection, so each round counts only its own loads.
    outdated.load.mockClear()
    await nextTick()
    window.dispatchEvent(new Event('online'))
    await nextTick()
    return outdated.load.mock.calls.length
  }
  expect(await triesOnline()).toBe(0)
  outdated.isOutdated = true
  expect([await triesOnline(), loadingError.value]).toEqual([1, false])
  scope.stop()
  expect(await triesOnline()).toBe(0)
})

it('loads outdated data again although the server refuses other data of the screen', async () => {
  vi.spyOn(console, 'debug').mockReturnValue()
  const [refused, outdated] = [module(1), module(1)].map((one) => Object.assign(one, { isOutdated: false }))
  for (const one of [refused!, outdated!]) one.ensure = one.load
  refused!.load.mockRejectedValue(new RefusedError({}, 404))
  const scope = effectScope()
  scope.run(() => useScreenLoad([refused!, outdated!]))
  // The refused store goes first, so its loop has already met the refusal when the other store
  // becomes outdated.
  for (const one of [refused!, outdated!]) {
    one.isOutdated = true
    await nextTick()
    window.dispatchEvent(new Event('online'))
    await vi.waitFor(() => expect(one.load).toHaveBeenCalledOnce())
  }
  scope.stop()
})

it('changes nothing once the screen was left, and says not to go on', async () => {
  const scope = effectScope()
  const { isLoading, ensureData } = scope.run(() => useScreenLoad([module()]))!
  const loading = ensureData()
  scope.stop()
  expect(await loading).toBe(false)
  // Nothing touches the state after the scope has stopped, so it stays as it was.
  expect(isLoading.value).toBe(true)
})

it('reloads what guests change when a screen opens, and when the couple returns after some minutes', async () => {
  // Only the date is faked. Promises and real timers go on, while the time stands still until
  // `pass` moves it.
  vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  const [gifts, names] = [Object.assign(module(Date.now()), { isLive: true }), module(Date.now())]
  gifts.load.mockImplementation(async () => void (gifts._ts = Date.now()))
  const loads = () => [gifts, names].map(({ load }) => load.mock.calls.length)
  const scope = effectScope()
  const open = () => scope.run(() => useScreenLoad([gifts, names]))!
  const pass = (minutes: number) => vi.setSystemTime(Date.now() + minutes * 60_000)
  const takeUp = async () => {
    document.dispatchEvent(new Event('visibilitychange'))
    await nextTick()
  }

  const { isCovered, ensureData } = open()
  await ensureData()
  expect(loads()).toEqual([0, 0])

  pass(1)
  noteNewScreen()
  // It is shown at once, also if it cannot be loaded.
  gifts.load.mockRejectedValueOnce(new Error('down'))
  // Live data that is already there is not awaited, so its failure does not change the result.
  expect(await ensureData()).toBe(true)
  expect([isCovered.value, ...loads()]).toEqual([false, 1, 0])
  // The failed load left the old `_ts`, so the first call loads again. The second finds `_ts`
  // equal to the opening time, which is not older, and loads nothing.
  await ensureData()
  await ensureData()
  expect(loads()).toEqual([2, 0])

  await takeUp()
  expect(loads()).toEqual([2, 0])
  pass(10)
  await takeUp()
  expect([isCovered.value, ...loads()]).toEqual([false, 3, 0])
  // After an hour back, `_ts` lies in the future. It counts as old, or the gifts would not be
  // reloaded for an hour.
  pass(-60)
  await takeUp()
  expect(loads()).toEqual([4, 0])
  scope.stop()
  pass(10)
  await takeUp()
  expect(loads()).toEqual([4, 0])
})
