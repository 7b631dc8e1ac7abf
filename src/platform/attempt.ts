function note(error: unknown): void {
  console.debug('Ignored, the page continues without it:', error)
}

/** Calls a plugin or an external script. Errors are only logged; the result is then undefined. */
export function attempt<T>(call: () => T): T | undefined {
  try {
    const result = call()
    if (result instanceof Promise) result.catch(note)
    return result
  } catch (error) {
    note(error)
    return undefined
  }
}
