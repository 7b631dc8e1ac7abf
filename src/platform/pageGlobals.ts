/** What scripts outside our own build put on the page: the phone's bridge, analytics tags, the server's data. */
export function pageGlobal<T>(name: string): T | undefined {
  return (window as unknown as Record<string, T | undefined>)[name]
}

export function setPageGlobal(name: string, value: unknown): void {
  ;(window as unknown as Record<string, unknown>)[name] = value
}
