import '@/platform/safeAreas'
import { attempt } from '@/platform/attempt'
import { drawEarlyBars } from '@/shell/bars/early/drawEarlyBars'
import { fetchNextPage } from '@/shell/bars/early/fetchNextPage'
import { joinViewTransitions } from '@/shell/bars/early/viewTransitions'
import { sendStartRequest } from '@/shell/startRequest'

/** `scripts/earlyBars.ts` adds this script to the HTML pages. It runs before the first paint. */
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

sendStartRequest()
joinViewTransitions()
customElements.define('early-bars', EarlyBars)
document.addEventListener('DOMContentLoaded', translateLoading)
window.addEventListener('load', fetchNextPage)
