import { parseAmount } from '@domain/money/parseAmount'

/** The service takes no higher stake. */
const MAX_STAKE = 5000

/** Returns the stake for a typed text: whole, at least 0, and at most the balance or 5000. */
export function stakeFrom(text: string, balance: number): number {
  return Math.floor(Math.min(Number(parseAmount(text, 0) ?? 0), balance, MAX_STAKE))
}
