let last: Promise<unknown> = Promise.resolve()

/** Opening, switching, making and deleting wallets wait for each other. */
export function enqueue<Result>(task: () => Promise<Result>): Promise<Result> {
  const result = last.then(task)
  last = result.catch(() => undefined)
  return result
}
