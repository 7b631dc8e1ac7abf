import { onScopeDispose, watch, type Ref } from 'vue'

interface Layer {
  element: HTMLElement
  opener: HTMLElement | null
  dismiss: () => void
}

/** The open dialogs, the top one last. */
const layers: Layer[] = []

/** Only the top dialog can be reached. What outside services put beside the app (a card check) stays usable. */
function updatePage() {
  const top = layers.at(-1)
  document.getElementById('app')?.toggleAttribute('inert', top !== undefined)
  for (const layer of layers) layer.element.toggleAttribute('inert', layer !== top)
  document.documentElement.classList.toggle('wv-dialog-open', top !== undefined)
}

function onKeydown(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.defaultPrevented) return
  event.preventDefault()
  layers.at(-1)?.dismiss()
}

function addLayer(element: HTMLElement, dismiss: () => void): Layer {
  const active = document.activeElement
  const layer = { element, dismiss, opener: active instanceof HTMLElement ? active : null }
  if (layers.length === 0) document.addEventListener('keydown', onKeydown)
  layers.push(layer)
  updatePage()
  const first = element.querySelector<HTMLElement>('[autofocus]') ?? element.querySelector('[role=dialog]')
  first?.focus({ preventScroll: true })
  return layer
}

function removeLayer(layer: Layer) {
  const wasTop = layers.at(-1) === layer
  layers.splice(layers.indexOf(layer), 1)
  for (const other of layers) if (layer.element.contains(other.opener)) other.opener = layer.opener
  updatePage()
  if (layers.length === 0) document.removeEventListener('keydown', onKeydown)
  if (wasTop && layer.opener?.isConnected) layer.opener.focus({ preventScroll: true })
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
      if (shown) layer = addLayer(shown, dismiss)
    },
    { flush: 'post', immediate: true },
  )
  onScopeDispose(release)
}
