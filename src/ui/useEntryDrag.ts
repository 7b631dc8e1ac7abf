import { useEventListener } from '@vueuse/core'
import type Sortable from 'sortablejs'
import { onMounted, shallowRef, watch, watchEffect, type Ref } from 'vue'
import { isMotionReduced } from './scrolling'

export const HANDLE = '[data-sort-handle]'

/** In pixels, every 24 ms. */
export const SCROLL_STEP = 16

/** Beyond this length, entries make room without sliding: for that, all would be measured at each step. */
const SLIDING_ENTRIES = 40

interface Options {
  /** The model, which may change during a drag. */
  entries: () => unknown
  isDisabled: () => boolean
  /** A held entry moves up and down only. */
  isColumn: () => boolean
  /** The page scrolls while an entry is held near the edge of the screen. */
  mayScrollUp: () => boolean
  onStart: () => void
  /** Without a drop when the drag was broken off. */
  onEnd: (drop?: Drop) => void
}

/** The entry's places in the model, as it is by then. */
interface Drop {
  from: number
  to: number
}

type Grip = Sortable.SortableEvent & { originalEvent?: PointerEvent }

/** Back to where Vue knows it: the order on the screen is the model's alone. */
function putBack(entry: HTMLElement): void {
  const index = Number(entry.dataset.index)
  const entryAt = (place: number) => entry.parentElement?.querySelector(`:scope > [data-index="${place}"]`)
  if (index === 0) entryAt(1)?.before(entry)
  else entryAt(index - 1)?.after(entry)
}

/** Lets the entries of a list, its children with a `data-index`, be dragged by their handles. */
export function useEntryDrag(
  list: Readonly<Ref<HTMLElement | null>>,
  { entries, isDisabled, isColumn, mayScrollUp, onStart, onEnd }: Options,
): void {
  const library = shallowRef<typeof Sortable>()
  const held = shallowRef<HTMLElement>()
  let press: PointerEvent | undefined

  /** Ends a drag as a call does that comes in: nothing was dropped. */
  function letGo(): void {
    if (!held.value) return
    // Safari on a Mac has the library listen to the older events.
    const { pointerId } = press ?? {}
    for (const type of ['pointercancel', 'touchcancel']) {
      document.dispatchEvent(new PointerEvent(type, { pointerId }))
    }
  }

  // Vue finds the held entry in its place, and the next step takes it to the finger again.
  watch(entries, () => held.value && putBack(held.value))
  watch(entries, () => held.value?.isConnected || letGo(), { flush: 'post' })

  // Another finger, such as one of the hand that holds the phone, neither leads the held entry nor drops it.
  useEventListener(
    () => (held.value ? window : undefined),
    ['pointermove', 'pointerup', 'pointercancel'],
    (event: PointerEvent) => {
      if (event.pointerId !== (press?.pointerId ?? event.pointerId)) event.stopPropagation()
    },
    { capture: true },
  )

  useEventListener(
    () => (isColumn() && held.value ? document : undefined),
    'pointermove',
    ({ clientX }: PointerEvent) => {
      const ghost = library.value?.ghost
      if (ghost && press) ghost.style.translate = `${press.clientX - clientX}px`
    },
  )

  // The list is there first; a moment later it can be dragged.
  onMounted(() => import('sortablejs').then(({ default: loaded }) => (library.value = loaded), console.error))

  watchEffect((onCleanup) => {
    if (!list.value || !library.value || isDisabled()) return
    const sortable = library.value.create(list.value, {
      handle: HANDLE,
      draggable: '[data-index]',
      // The browser's own dragging wants a long press on a phone.
      forceFallback: true,
      scrollSpeed: SCROLL_STEP,
      scrollFn: (_, offsetY) => (offsetY < 0 && !mayScrollUp() ? undefined : 'continue'),
      onChoose({ item, originalEvent }: Grip) {
        press = originalEvent
        held.value = item
      },
      onStart() {
        // Wide enough to begin below a zone above the list; a phone held sideways has less room.
        sortable.option('scrollSensitivity', Math.min(130, window.innerHeight / 5))
        const isSliding = !isMotionReduced() && sortable.el.children.length <= SLIDING_ENTRIES
        sortable.option('animation', isSliding ? 150 : 0)
        onStart()
      },
      onUnchoose({ from }) {
        held.value = undefined
        // The library swallows the click after a drag. No click follows a finger, so it would be the next tap.
        from.dispatchEvent(new Event('click'))
      },
      onEnd({ item, newDraggableIndex = 0, originalEvent }: Grip) {
        if (item.isConnected) putBack(item)
        const isBrokenOff = originalEvent?.type.endsWith('cancel')
        onEnd(isBrokenOff ? undefined : { from: Number(item.dataset.index), to: newDraggableIndex })
      },
    })
    onCleanup(() => {
      letGo()
      sortable.destroy()
    })
  })
}
