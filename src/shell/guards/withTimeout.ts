/** Settles like the promise, or resolves with `undefined` after `timeout` milliseconds. Nothing is cancelled. */
export function withTimeout<Result>(promise: Promise<Result>, timeout: number): Promise<Result | undefined> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(resolve, timeout, undefined)
    void promise.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}
