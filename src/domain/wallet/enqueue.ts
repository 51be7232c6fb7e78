let last: Promise<unknown> = Promise.resolve()

/** Runs a task after the previous one: wallets are opened, switched, created and deleted one at a time. */
export function enqueue<Result>(task: () => Promise<Result>): Promise<Result> {
  const result = last.then(task)
  last = result.catch(() => undefined)
  return result
}
