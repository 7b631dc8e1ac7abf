const loading = new Map<string, Promise<void>>()

/** Adds an outside service's script to the page, once. After a failure the next call tries again. */
export function loadScript(address: string): Promise<void> {
  const known = loading.get(address)
  if (known) return known
  const script = document.createElement('script')
  const loaded = new Promise<void>((resolve, reject) => {
    script.onload = () => resolve()
    script.onerror = () => {
      loading.delete(address)
      script.remove()
      reject(new Error(`Could not load ${new URL(address, location.href).host}`))
    }
  })
  loading.set(address, loaded)
  script.async = true
  script.src = address
  document.head.append(script)
  return loaded
}
