import { useEventListener } from '@vueuse/core'
import { onScopeDispose, watch, type Ref } from 'vue'
import { focusedPlace, returnFocus, type FocusPlace } from '../keptFocus'

interface Layer {
  element: HTMLElement
  opener: FocusPlace
}

/** The open dialogs, with the topmost last. */
const layers: Layer[] = []

/**
 * Makes everything but the topmost dialog inert. Elements that outside services add to the page, such as a card
 * check, stay usable.
 */
function updatePage() {
  const top = layers.at(-1)
  document.getElementById('app')?.toggleAttribute('inert', top !== undefined)
  for (const layer of layers) layer.element.toggleAttribute('inert', layer !== top)
  document.documentElement.classList.toggle('wv-dialog-open', top !== undefined)
}

function focusWithin({ element }: Layer) {
  const first = element.querySelector<HTMLElement>('[autofocus]') ?? element.querySelector('[role=dialog]')
  first?.focus({ preventScroll: true })
}

function addLayer(element: HTMLElement): Layer {
  const layer = { element, opener: focusedPlace() }
  layers.push(layer)
  updatePage()
  focusWithin(layer)
  return layer
}

function removeLayer(layer: Layer) {
  const wasTop = layers.at(-1) === layer
  layers.splice(layers.indexOf(layer), 1)
  for (const other of layers) {
    if (other.opener.some(({ element }) => element === layer.element)) other.opener = layer.opener
  }
  updatePage()
  if (!wasTop) return
  returnFocus(layer.opener)
  const below = layers.at(-1)
  if (below && !below.element.contains(document.activeElement)) focusWithin(below)
}

/** Keyboard, focus and stacking of a dialog whose `element` is on the page while it is open. */
export function useDialogLayer(element: Readonly<Ref<HTMLElement | null>>, dismiss: () => void): void {
  let layer: Layer | undefined
  function release() {
    if (layer) removeLayer(layer)
    layer = undefined
  }
  watch(
    element,
    (shown) => {
      release()
      if (shown) layer = addLayer(shown)
    },
    { flush: 'post', immediate: true },
  )
  onScopeDispose(release)

  useEventListener(document, 'keydown', (event) => {
    if (event.key !== 'Escape' || event.defaultPrevented || !layer || layer !== layers.at(-1)) return
    event.preventDefault()
    dismiss()
  })
}
