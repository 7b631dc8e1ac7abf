/** The answer, or nothing once the time is up. What was asked goes on by itself. */
export function withTimeout<Answer>(answer: Promise<Answer>, limit: number): Promise<Answer | undefined> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(resolve, limit, undefined)
    void answer.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}
