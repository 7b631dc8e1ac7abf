/** Global variables of scripts outside our build: the phone's bridge, analytics tags, data from the server. */
export function pageGlobal<T>(name: string): T | undefined {
  return (window as unknown as Record<string, T | undefined>)[name]
}

export function setPageGlobal(name: string, value: unknown): void {
  ;(window as unknown as Record<string, unknown>)[name] = value
}
