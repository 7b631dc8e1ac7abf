interface Turn<Value> {
  value: Value
  outcome: Promise<unknown>
}

/**
 * For a value that is sent anew after every change, such as the order of a list: one request is under way at a time,
 * and of what comes meanwhile only the newest follows. Each call ends once its value, or a newer one, has been saved.
 * A failure ends those that wait, too; the next call starts afresh.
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
