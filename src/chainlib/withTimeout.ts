/** Rejects with `reason` if the promise takes longer than the timeout. Does not cancel the work. */
export function withTimeout<Result>(work: Promise<Result>, ms: number, reason: Error): Promise<Result> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(reason), ms)
    work.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}
