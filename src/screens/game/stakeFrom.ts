/** The service takes no higher stake. */
const MOST = 5000

/** Returns the stake for a typed text: whole, at least 0, and at most the balance or 5000. */
export function stakeFrom(text: string, balance: number): number {
  const typed = Number(text)
  return Number.isNaN(typed) ? 0 : Math.max(0, Math.floor(Math.min(typed, balance, MOST)))
}
