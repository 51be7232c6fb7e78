/** Fails with the reason when the work takes longer. The work itself goes on. */
export function withTimeout<Result>(work: Promise<Result>, ms: number, reason: Error): Promise<Result> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(reason), ms)
    work.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}
