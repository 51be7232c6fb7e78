import { parseAmount } from '@domain/money/parseAmount'

/** The service takes no higher stake. */
const MAX_STAKE = 5000

export interface Stake {
  readonly stake: number
  /** Whether a point was typed, which the field does not show. */
  readonly hasPoint?: boolean
}

/**
 * Returns the stake after an edit of its field, which shows it as a whole number: at most 5000 or the balance, if that is known.
 * Digits that are typed behind a point are ignored until another edit. A text that is no amount changes nothing.
 */
export function editedStake(current: Stake, edited: string, balance = MAX_STAKE): Stake {
  const shown = String(current.stake)
  if (current.hasPoint && edited.startsWith(shown) && /^\d+$/.test(edited.slice(shown.length))) return current
  const amount = parseAmount(edited.replace(/^0+(?=\d)|,$/g, '') || '0')
  if (amount === undefined) return current
  return { stake: Math.floor(Math.min(Number(amount), balance, MAX_STAKE)), hasPoint: /\.\d*$|,$/.test(edited) }
}
