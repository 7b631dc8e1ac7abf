import { fireEvent, render, screen } from '@testing-library/vue'
import { expect, it, vi } from 'vitest'
import { defineComponent, h, shallowRef, toHandlers } from 'vue'
import type { Framing } from './framing'
import { useFramingGestures } from './useFramingGestures'

/** A square photo in a square frame of 100 pixels, which can be zoomed four times. */
const GEOMETRY = { nativeWidth: 2_732, nativeHeight: 2_732, aspectRatio: 1 }

function show(options?: Parameters<typeof useFramingGestures>[2]) {
  const framing = shallowRef<Framing>({ scaleFactor: 2, offsetX: 0.5, offsetY: 0.5 })
  const geometry = shallowRef<typeof GEOMETRY | undefined>(GEOMETRY)
  const Frame = defineComponent(() => {
    const { dragging, listeners } = useFramingGestures(framing, () => geometry.value, options)
    return () => h('div', { ...toHandlers(listeners), role: 'application', 'aria-busy': dragging.value })
  })
  render(Frame)
  const frame = screen.getByRole('application')
  const size = vi.spyOn(frame, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 0, 100, 100))
  const finger = (type: string, id: number, clientX: number, clientY = 50, more: PointerEventInit = {}) =>
    fireEvent(frame, new PointerEvent(type, { pointerId: id, clientX, clientY, buttons: 1, ...more }))
  const expectPlace = (...place: [zoom: number, x: number, y: number]) => {
    const { scaleFactor, offsetX, offsetY } = framing.value
    expect([scaleFactor, offsetX, offsetY].map((value) => Number(value.toFixed(3)))).toEqual(place)
  }
  return { frame, geometry, size, finger, expectPlace }
}

it.each([
  ['pointerup', false, -0.1],
  ['pointercancel', false, -0.1],
  ['pointerup', true, 0],
] as const)(
  'has the photo follow a finger, and fill the frame after %s',
  async (ending, stopsAtEdge, held) => {
    const { frame, finger, expectPlace } = show({ stopsAtEdge })
    await finger('pointerdown', 1, 20)
    await finger('pointermove', 1, 40)
    expectPlace(2, 0.3, 0.5)
    await finger('pointermove', 1, 80)
    expectPlace(2, held, 0.5)
    expect(frame.getAttribute('aria-busy')).toBe('true')
    await finger(ending, 1, 80)
    expectPlace(2, 0, 0.5)
    expect(frame.getAttribute('aria-busy')).toBe('false')
    await finger('pointermove', 1, 50)
    expectPlace(2, 0, 0.5)
  },
)

it.each(['pointerup', 'pointercancel'])(
  'zooms with two fingers, and goes on with one after %s',
  async (ending) => {
    const { finger, expectPlace } = show()
    await finger('pointerdown', 1, 40)
    await finger('pointerdown', 2, 60)
    await finger('pointerdown', 3, 0)
    await finger('pointermove', 3, 90)
    expectPlace(2, 0.5, 0.5)
    await finger('pointermove', 1, 35)
    await finger('pointermove', 2, 65)
    expectPlace(3, 1, 1)
    await finger('pointermove', 2, 100)
    expectPlace(4, 1.325, 1.5)
    await finger(ending, 2, 100)
    expectPlace(4, 1.325, 1.5)
    await finger('pointermove', 1, 45)
    expectPlace(4, 1.225, 1.5)
  },
)

it.each([
  ['the phone is turned', 200, 1],
  ['the mouse comes back without its button', 100, 0],
])('lets go when %s', async (_, width, buttons) => {
  const { frame, size, finger, expectPlace } = show()
  await finger('pointerdown', 1, 50)
  await finger('pointermove', 1, 60)
  size.mockReturnValue(new DOMRect(0, 0, width, width))
  await finger('pointermove', 1, 90, 50, { buttons })
  await finger('pointermove', 1, 20)
  expectPlace(2, 0.4, 0.5)
  expect(frame.getAttribute('aria-busy')).toBe('false')
})

it('ignores touches outside the handles', async () => {
  const { geometry, finger, expectPlace } = show()
  await finger('pointermove', 1, 90)
  await finger('pointerdown', 1, 50, 50, { button: 2 })
  await finger('pointermove', 1, 90)
  geometry.value = undefined
  await finger('pointerdown', 1, 50)
  geometry.value = GEOMETRY
  await finger('pointermove', 1, 90)
  expectPlace(2, 0.5, 0.5)
})

it('supports the keyboard, within the same limits, and ignores the browser’s shortcuts', async () => {
  const { frame, expectPlace } = show()
  const press = (key: string, times = 1, more = {}) =>
    Array.from({ length: times }, () =>
      frame.dispatchEvent(new KeyboardEvent('keydown', { key, cancelable: true, ...more })),
    ).at(-1)
  expect(press('ArrowRight', 5)).toBe(false)
  expectPlace(2, 0.4, 0.5)
  press('ArrowUp', 99)
  expectPlace(2, 0.4, 1)
  press('-', 99)
  expectPlace(1, 0, 0)
  press('+', 99)
  expectPlace(4, 1.5, 1.5)
  expect(press('-', 1, { ctrlKey: true })).toBe(true)
  expect(press('Tab')).toBe(true)
  expectPlace(4, 1.5, 1.5)
})
