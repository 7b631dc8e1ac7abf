import { attempt } from '@/platform/attempt'
import { drawEarlyBars, hasEarlyBars } from '@/shell/bars/early/drawEarlyBars'
import { fetchNextPage, fetchScreenEarly } from '@/shell/bars/early/fetchEarly'

/** Put into the documents by scripts/earlyBars.ts. It runs as soon as the browser reads it, before the first paint. */
class EarlyBars extends HTMLElement {
  connectedCallback() {
    const { content } = document.querySelector<HTMLTemplateElement>('#bars')!
    drawEarlyBars(content)
    this.replaceWith(content)
  }
}

function translateLoading(): void {
  const loading = document.querySelector('#loading > p')
  if (loading && attempt(() => localStorage.getItem('lang')) === 'es_US') {
    loading.textContent = 'Cargando contenido...'
  }
}

/** The screen changes smoothly only where the bars stay: a page that takes no part reports an error. */
function skipTransitionOutside({ activation, viewTransition }: PageSwapEvent): void {
  const target = activation?.entry.url
  if (!target || !hasEarlyBars(new URL(target).pathname)) viewTransition?.skipTransition()
}

fetchScreenEarly()
customElements.define('early-bars', EarlyBars)
document.addEventListener('DOMContentLoaded', translateLoading)
window.addEventListener('pageswap', skipTransitionOutside)
window.addEventListener('load', fetchNextPage)
