import { computed, shallowReactive, type Ref } from 'vue'
import { moved, snapImageToBounds, type Framing, type Geometry, type Point } from './framing'

const KEY_STEP = 0.02
const KEY_MOVES: Record<string, [x: number, y: number, zoom?: number]> = {
  ArrowLeft: [-KEY_STEP, 0],
  ArrowRight: [KEY_STEP, 0],
  ArrowUp: [0, -KEY_STEP],
  ArrowDown: [0, KEY_STEP],
  '+': [0, 0, 1.05],
  '-': [0, 0, 1 / 1.05],
}

/** In frame widths from the top left corner of the frame. */
interface Place extends Point {
  frameWidth: number
}

function placeOf({ currentTarget, clientX, clientY }: PointerEvent): Place {
  const { left, top, width } = (currentTarget as Element).getBoundingClientRect()
  return { x: (clientX - left) / width, y: (clientY - top) / width, frameWidth: width }
}

/** The centre of one or two fingers, and the distance between them. */
function gripOf(pointers: Map<number, Point>) {
  const [one, other = one] = [...pointers.values()] as [Point, Point?]
  const spread = Math.hypot(one.x - other.x, one.y - other.y)
  return { x: (one.x + other.x) / 2, y: (one.y + other.y) / 2, spread }
}

interface Options {
  /** The photo stops at the edge of the frame. Otherwise it follows the finger and snaps back afterwards. */
  stopsAtEdge?: boolean
}

/**
 * The event listeners of the frame: one finger or the mouse moves the photo, two fingers zoom it, and so do keys.
 * Without a geometry nothing happens.
 */
export function useFramingGestures(
  framing: Ref<Framing>,
  geometryOf: () => Geometry | undefined,
  { stopsAtEdge = false }: Options = {},
) {
  const pointers = shallowReactive(new Map<number, Place>())

  function pointerdown(press: PointerEvent): void {
    if (!geometryOf() || press.button !== 0 || pointers.size === 2) return
    pointers.set(press.pointerId, placeOf(press))
    ;(press.currentTarget as Element).setPointerCapture(press.pointerId)
  }

  function letGo(): void {
    const geometry = geometryOf()
    pointers.clear()
    if (geometry) framing.value = snapImageToBounds(geometry, framing.value)
  }

  function pointermove(move: PointerEvent): void {
    const geometry = geometryOf()
    const before = pointers.get(move.pointerId)
    if (!geometry || !before) return
    const now = placeOf(move)
    // Ends the gesture if the phone was rotated, which moves the frame under the finger, or if the mouse button was
    // released outside the page.
    if (now.frameWidth !== before.frameWidth || move.buttons === 0) return letGo()
    const from = gripOf(pointers)
    const to = gripOf(pointers.set(move.pointerId, now))
    const zoom = from.spread ? to.spread / from.spread : 1
    const followed = moved(geometry, framing.value, from, to, zoom)
    framing.value = stopsAtEdge ? snapImageToBounds(geometry, followed) : followed
  }

  function release({ pointerId }: PointerEvent): void {
    if (pointers.delete(pointerId) && pointers.size === 0) letGo()
  }

  // Prevents scrolling: after a quick drag, Android would use the next tap to stop it.
  function touchmove(move: TouchEvent): void {
    if (pointers.size > 0 && move.cancelable) move.preventDefault()
  }

  function keydown(press: KeyboardEvent): void {
    const [geometry, move] = [geometryOf(), KEY_MOVES[press.key]]
    if (!geometry || !move || press.ctrlKey || press.metaKey) return
    press.preventDefault()
    const [x, y, zoom] = move
    const middle = { x: 0.5, y: geometry.aspectRatio / 2 }
    const to = { x: middle.x + x, y: middle.y + y }
    framing.value = snapImageToBounds(geometry, moved(geometry, framing.value, middle, to, zoom))
  }

  return {
    dragging: computed(() => pointers.size > 0),
    listeners: { pointerdown, pointermove, pointerup: release, pointercancel: release, touchmove, keydown },
  }
}
