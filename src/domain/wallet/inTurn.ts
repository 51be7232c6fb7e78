let last: Promise<unknown> = Promise.resolve()

/** Opening, switching, making and deleting wallets wait for each other. */
export function inTurn<Result>(errand: () => Promise<Result>): Promise<Result> {
  const result = last.then(errand)
  last = result.catch(() => undefined)
  return result
}
