/** A queue for requests whose replies must not cross: each begins when the one before it has ended, in whatever way. */
export function takingTurns() {
  let last: Promise<unknown> | undefined
  return <Result>(request: () => Promise<Result>): Promise<Result> => {
    const turn = Promise.allSettled([last]).then(request)
    last = turn
    return turn
  }
}
