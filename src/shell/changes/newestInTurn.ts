interface Turn<Value> {
  value: Value
  outcome: Promise<unknown>
}

/**
 * For a value that is saved after every change, such as the order of a list: only one request is in flight at a time,
 * and only the newest value of those that arrive meanwhile is sent next. Each call resolves once its value, or a
 * newer one, is saved. A failure also rejects the waiting call; the next one starts again.
 */
export function newestInTurn<Value>(send: (value: Value) => Promise<unknown>) {
  let last: Promise<unknown> = Promise.resolve()
  let waiting: Turn<Value> | undefined

  return (value: Value): Promise<unknown> => {
    if (waiting) {
      waiting.value = value
      return waiting.outcome
    }
    const turn: Turn<Value> = {
      value,
      outcome: last.finally(() => (waiting = undefined)).then(() => send(turn.value)),
    }
    waiting = turn
    last = turn.outcome
    turn.outcome.catch(() => {
      if (last === turn.outcome) last = Promise.resolve()
    })
    return turn.outcome
  }
}
