import userEvent from '@testing-library/user-event'
import { fireEvent, render, screen } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import SortableList from './SortableList.vue'

/** happy-dom has no layout, so this places the zone at the top and each entry below the previous one. */
const HEIGHT = 40
const X = 50

const entries = () => [...document.querySelectorAll<HTMLElement>('li:not(.sortable-drag)')]
const order = () => entries().map(({ textContent }) => textContent)
const middleOf = (name: string) => HEIGHT * (order().indexOf(name) + 1.5)
const handle = (name: string) => screen.getAllByRole('button', { name })[0]!

beforeEach(() => {
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockImplementation(function (this: Element) {
    const entry = this.closest<HTMLElement>('li')
    if (entry) return new DOMRect(0, HEIGHT * (entries().indexOf(entry) + 1), 100, HEIGHT)
    if (this.matches('.sortable-zone')) return new DOMRect(0, 0, 100, HEIGHT)
    return new DOMRect(0, 0, 100, 1_000)
  })
  document.elementFromPoint = (_x, y) => entries()[Math.floor(y / HEIGHT) - 1] ?? document.body
})

/** A list whose parent stores every new order. */
async function show(items = ['A', 'B', 'C', 'D']) {
  const sort = vi.fn<(sorted: string[]) => void>()
  const remove = vi.fn<(item: string) => void>()
  const hold = vi.fn<(isHeld: boolean) => void>()
  const list = render(SortableList<string>, {
    attrs: { style: 'display: flex; flex-direction: column' },
    props: {
      modelValue: items,
      keyOf: (item: string) => item,
      deleteText: 'Drop here',
      'onUpdate:modelValue': sort,
      onRemove: remove,
      onHold: hold,
    },
    slots: { default: ({ item, handle }: { item: string; handle: object }) => h('button', handle, item) },
  })
  sort.mockImplementation((modelValue) => void list.rerender({ modelValue }))
  const isReady = () => Object.keys(list.container.querySelector('ol')!).some((key) => /^Sortable/.test(key))
  await vi.waitFor(() => expect(isReady()).toBe(true))
  return { ...list, sort, remove, hold }
}

function finger(type: string, target: Element | Document, clientY: number, pointerId = 1) {
  const place = { clientX: X, clientY, pointerId, pointerType: 'touch' }
  return fireEvent(target, new PointerEvent(type, { ...place, bubbles: true, cancelable: true }))
}

async function drag(name: string, clientY: number) {
  await finger('pointerdown', handle(name), middleOf(name))
  await finger('pointermove', document, middleOf(name) + 1)
  await vi.waitFor(() => expect(document.querySelector('.sortable-drag')).not.toBeNull())
  await finger('pointermove', document, clientY)
}
const isAt = (...names: string[]) => vi.waitFor(() => expect(order()).toEqual(names))
/** The library suppresses the click after each drag, which does not occur with touch. */
const takesTap = () => document.body.dispatchEvent(new MouseEvent('click', { cancelable: true }))
const expectRest = () => {
  expect(document.querySelector('.sortable-drag, .held')).toBeNull()
  expect(document.body.className).toBe('')
}

it('reports a new order once', async () => {
  const { sort, hold } = await show()
  await drag('A', middleOf('C'))
  await isAt('B', 'C', 'A', 'D')
  await finger('pointerup', document, middleOf('A'))
  expect(sort.mock.calls).toEqual([[['B', 'C', 'A', 'D']]])
  expect(hold.mock.calls).toEqual([[true], [false]])
  expect(order()).toEqual(['B', 'C', 'A', 'D'])
  expectRest()
})

it.each([
  ['pointerup', [['A']]],
  ['pointercancel', []],
])(
  'asks before it deletes an entry that is dropped on the zone, and keeps its place until then: %s',
  async (ending, asked) => {
    const { sort, remove } = await show()
    await drag('A', HEIGHT / 2)
    await finger(ending, document, HEIGHT / 2)
    expect(remove.mock.calls).toEqual(asked)
    expect(sort).not.toHaveBeenCalled()
    expect(order()).toEqual(['A', 'B', 'C', 'D'])
    expectRest()
    expect(takesTap()).toBe(true)
  },
)

it('follows the finger that holds the entry, whatever others do', async () => {
  const { sort } = await show()
  await drag('A', middleOf('B'))
  await isAt('B', 'A', 'C', 'D')
  await finger('pointermove', document, HEIGHT / 2, 2)
  await finger('pointerup', document, HEIGHT / 2, 2)
  expect(sort).not.toHaveBeenCalled()
  await finger('pointerup', document, middleOf('A'))
  expect(sort.mock.calls).toEqual([[['B', 'A', 'C', 'D']]])
})

it('sorts the list as it is by the time of the drop', async () => {
  const { sort, rerender } = await show()
  await drag('D', middleOf('A'))
  await isAt('D', 'A', 'B', 'C')
  await rerender({ modelValue: ['A', 'B', 'new', 'D'] })
  await isAt('D', 'A', 'B', 'new')
  await finger('pointerup', document, middleOf('D'))
  expect(sort.mock.calls).toEqual([[['D', 'A', 'B', 'new']]])
  expect(order()).toEqual(['D', 'A', 'B', 'new'])
})

it.each([
  ['the held entry goes', { modelValue: ['A', 'C', 'D'] }, ['A', 'C', 'D']],
  ['the list is locked', { disabled: true }, ['A', 'B', 'C', 'D']],
])('lets go when %s', async (_, change, left) => {
  const { sort, remove, hold, rerender } = await show()
  await drag('B', HEIGHT / 2)
  await rerender(change)
  expect(hold).toHaveBeenLastCalledWith(false)
  expect(order()).toEqual(left)
  expectRest()
  await finger('pointerup', document, HEIGHT / 2)
  expect([...sort.mock.calls, ...remove.mock.calls]).toEqual([])
})

it('leaves nothing behind when its screen is left during a drag', async () => {
  const { unmount, hold } = await show()
  await drag('A', middleOf('C'))
  unmount()
  expect(hold).toHaveBeenLastCalledWith(false)
  expectRest()
  expect(takesTap()).toBe(true)
})

it('is sorted and cleared with the keyboard', async () => {
  const { sort, remove, rerender } = await show()
  handle('B').focus()
  await userEvent.keyboard('{ArrowUp}{ArrowUp}')
  expect(sort.mock.calls).toEqual([[['B', 'A', 'C', 'D']]])
  expect(screen.getByRole('status').textContent).toBe('Moved to position 1 of 4')
  expect(document.activeElement).toBe(handle('B'))
  await userEvent.keyboard('{Delete}')
  expect(remove.mock.calls).toEqual([['B']])
  await rerender({ modelValue: ['A', 'C', 'D'] })
  expect(document.activeElement).toBe(handle('A'))
})
