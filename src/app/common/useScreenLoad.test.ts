import { effectScope, nextTick, reactive } from 'vue'
import { expect, it, vi } from 'vitest'
import { useScreenLoad } from './useScreenLoad'

function module(_ts = 0) {
  const one = reactive({
    _ts,
    load: vi.fn<() => Promise<void>>(async () => void (one._ts = 1)),
  })
  return one
}

it('loads what is missing, and with force everything but what is only needed once', async () => {
  const [there, missing, once] = [module(1), module(), module()]
  const { is_loading, loadData } = useScreenLoad([there, missing], [once])
  const loading = loadData()
  expect(is_loading.value).toBe(true)
  await loading
  expect(is_loading.value).toBe(false)
  void loadData()
  expect(is_loading.value).toBe(false)
  await loadData(true)
  expect([there, missing, once].map(({ load }) => load.mock.calls.length)).toEqual([1, 2, 1])
})

it('forgets a failure when loading again, and when the data came another way', async () => {
  const failing = module()
  failing.load.mockRejectedValue('timeout')
  const { is_loading, loading_error, loadData } = useScreenLoad([failing])
  await loadData()
  expect([is_loading.value, loading_error.value]).toEqual([false, true])
  const again = loadData(true)
  expect([is_loading.value, loading_error.value]).toEqual([true, false])
  await again
  failing._ts = 1
  await nextTick()
  expect(loading_error.value).toBe(false)
})

it('changes nothing once the screen was left', async () => {
  const scope = effectScope()
  const { is_loading, loadData } = scope.run(() => useScreenLoad([module()]))!
  const settled = vi.fn<() => void>()
  void loadData().then(settled)
  scope.stop()
  await new Promise((resolve) => setTimeout(resolve, 0))
  expect(is_loading.value).toBe(true)
  expect(settled).not.toHaveBeenCalled()
})
