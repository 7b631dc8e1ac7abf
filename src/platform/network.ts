import { phoneBridge } from './phone'

/** Calls back when the device goes offline or online. Returns a function that stops this. */
export function onNetworkChange({
  offline,
  online,
}: {
  offline: () => void
  online: () => void
}): () => void {
  // Phones dispatch these events on the document, browsers on the window.
  const source = phoneBridge() ? document : window
  source.addEventListener('offline', offline)
  source.addEventListener('online', online)
  return () => {
    source.removeEventListener('offline', offline)
    source.removeEventListener('online', online)
  }
}

/** Resolves at once if the device is online, otherwise as soon as it is. */
export function whenOnline(): Promise<void> {
  if (navigator.onLine) return Promise.resolve()
  return new Promise((resolve) => {
    const stop = onNetworkChange({
      offline: () => undefined,
      online: () => {
        stop()
        resolve()
      },
    })
  })
}
