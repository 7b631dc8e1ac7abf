function note(error: unknown): void {
  console.debug('Left out, the page goes on without it:', error)
}

/** Calls something outside our own build. Whatever goes wrong there ends here: the result is then undefined. */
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
