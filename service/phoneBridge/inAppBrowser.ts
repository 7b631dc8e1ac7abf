import { showDialog } from './dialogs'

interface WindowEvent {
  type: string
  url?: string
}

type Listener = (event: WindowEvent) => void

const openTab = window.open.bind(window)

/**
 * The in-app browser, simulated with a browser window. It reports when a page has loaded and when the window was
 * closed.
 */
function watch(opened: Window) {
  const listeners = new Map<string, Set<Listener>>()
  const tell = (event: WindowEvent) => listeners.get(event.type)?.forEach((listener) => listener(event))
  let shown = ''

  /** Only pages of our own origin can be observed. */
  function loadedAddress(): string {
    try {
      return opened.document.readyState === 'complete' ? opened.location.href : ''
    } catch {
      return ''
    }
  }

  const timer = setInterval(() => {
    if (opened.closed) {
      clearInterval(timer)
      return tell({ type: 'exit' })
    }
    const url = loadedAddress()
    if (url === shown) return
    shown = url
    if (url && url !== 'about:blank') tell({ type: 'loadstop', url })
  }, 100)

  return {
    addEventListener: (type: string, listener: Listener) =>
      void listeners.set(type, (listeners.get(type) ?? new Set()).add(listener)),
    removeEventListener: (type: string, listener: Listener) => void listeners.get(type)?.delete(listener),
    executeScript: ({ code }: { code: string }, done?: (results: unknown[]) => void) =>
      done?.([(opened as Window & { eval(code: string): unknown }).eval(code)]),
    show: () => opened.focus(),
    close: () => opened.close(),
  }
}

/**
 * Phones can open their browser at any time, but Safari opens a tab only directly after a tap, so this asks for one
 * if necessary.
 */
function openSystemTab(url: string | URL): void {
  const opened = openTab(url, '_blank')
  if (opened) opened.opener = null
  else {
    void showDialog({ title: 'Browser', message: String(url), buttons: ['Cancel', 'Open'] }).then(
      (button) => {
        if (button === 2) openTab(url, '_blank', 'noopener')
      },
    )
  }
}

export const InAppBrowser = {
  open(url: string | URL = '', target = '_self', features = '') {
    if (target === '_self') {
      location.assign(url)
      return null
    }
    if (target === '_system') {
      openSystemTab(url)
      return null
    }
    const opened = openTab(url, '_blank', features.includes('width') ? features : '')
    return opened && watch(opened)
  },
}
