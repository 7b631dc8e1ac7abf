import { phoneBridge } from './phone'

/** Calls back when the device loses or regains its network. Returns the way to stop. */
export function onNetworkChange({
  offline,
  online,
}: {
  offline: () => void
  online: () => void
}): () => void {
  // A phone reports to the document, a browser to the window.
  const source = phoneBridge() ? document : window
  source.addEventListener('offline', offline)
  source.addEventListener('online', online)
  return () => {
    source.removeEventListener('offline', offline)
    source.removeEventListener('online', online)
  }
}
