/** A queue for requests that must not overlap: each starts when the previous one has succeeded or failed. */
export function takingTurns() {
  let last: Promise<unknown> | undefined
  return <Result>(request: () => Promise<Result>): Promise<Result> => {
    const turn = Promise.allSettled([last]).then(request)
    last = turn
    return turn
  }
}
