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
