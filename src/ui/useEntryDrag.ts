import { useEventListener } from '@vueuse/core'
import type Sortable from 'sortablejs'
import { onMounted, shallowRef, watch, watchEffect, type Ref } from 'vue'
import { isMotionReduced } from './scrolling'

export const HANDLE = '[data-sort-handle]'

/** Pixels per scroll step, one every 24 ms. */
export const SCROLL_STEP = 16

/** Longer lists are not animated, because the library measures every entry at each step of an animation. */
const SLIDING_ENTRIES = 40

interface Options {
  /** The model. It can change during a drag. */
  entries: () => unknown
  isDisabled: () => boolean
  /** The dragged entry only moves up and down. */
  isColumn: () => boolean
  /** Whether the page may scroll up while an entry is dragged near the top edge. */
  mayScrollUp: () => boolean
  onStart: () => void
  /** `drop` is missing if the drag was cancelled. */
  onEnd: (drop?: Drop) => void
}

/** Indices in the current model. */
interface Drop {
  from: number
  to: number
}

type Grip = Sortable.SortableEvent & { originalEvent?: PointerEvent }

/** Moves the element back to where Vue expects it. Only the model changes the order. */
function putBack(entry: HTMLElement): void {
  const index = Number(entry.dataset.index)
  const entryAt = (place: number) => entry.parentElement?.querySelector(`:scope > [data-index="${place}"]`)
  if (index === 0) entryAt(1)?.before(entry)
  else entryAt(index - 1)?.after(entry)
}

/** Makes the children of a list that have a `data-index` draggable by their handles. */
export function useEntryDrag(
  list: Readonly<Ref<HTMLElement | null>>,
  { entries, isDisabled, isColumn, mayScrollUp, onStart, onEnd }: Options,
): void {
  const library = shallowRef<typeof Sortable>()
  const held = shallowRef<HTMLElement>()
  let press: PointerEvent | undefined

  /** Cancels a drag, as an incoming call does. */
  function letGo(): void {
    if (!held.value) return
    // In Safari on a Mac the library listens to touch events.
    const { pointerId } = press ?? {}
    for (const type of ['pointercancel', 'touchcancel']) {
      document.dispatchEvent(new PointerEvent(type, { pointerId }))
    }
  }

  // Vue has to find the dragged entry in its original place. The next move takes it to the finger again.
  watch(entries, () => held.value && putBack(held.value))
  watch(entries, () => held.value?.isConnected || letGo(), { flush: 'post' })

  // Ignores other fingers, such as one of the hand that holds the phone.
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

  // The library is loaded after the list was rendered.
  onMounted(() => import('sortablejs').then(({ default: loaded }) => (library.value = loaded), console.error))

  watchEffect((onCleanup) => {
    if (!list.value || !library.value || isDisabled()) return
    const sortable = library.value.create(list.value, {
      handle: HANDLE,
      draggable: '[data-index]',
      // Native drag and drop needs a long press on phones.
      forceFallback: true,
      scrollSpeed: SCROLL_STEP,
      scrollFn: (_, offsetY) => (offsetY < 0 && !mayScrollUp() ? undefined : 'continue'),
      onChoose({ item, originalEvent }: Grip) {
        press = originalEvent
        held.value = item
      },
      onStart() {
        // Wide enough to reach below a zone above the list. A phone in landscape has less space.
        sortable.option('scrollSensitivity', Math.min(130, window.innerHeight / 5))
        const isSliding = !isMotionReduced() && sortable.el.children.length <= SLIDING_ENTRIES
        sortable.option('animation', isSliding ? 150 : 0)
        onStart()
      },
      onUnchoose({ from }) {
        held.value = undefined
        // The library ignores the next click after a drag. Touch screens send none, so it would ignore the next tap.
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
