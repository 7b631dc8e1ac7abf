const loading = new Map<string, Promise<void>>()

/** Adds an external script to the page, once. After an error the next call tries again. */
export function loadScript(url: string): Promise<void> {
  const known = loading.get(url)
  if (known) return known
  const script = document.createElement('script')
  const loaded = new Promise<void>((resolve, reject) => {
    script.onload = () => resolve()
    script.onerror = () => {
      loading.delete(url)
      script.remove()
      reject(new Error(`Could not load ${new URL(url, location.href).host}`))
    }
  })
  loading.set(url, loaded)
  script.async = true
  script.src = url
  document.head.append(script)
  return loaded
}
