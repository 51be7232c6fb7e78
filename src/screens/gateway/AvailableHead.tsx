import { CoinHead } from '@domain/live/CoinHead'
import { formatCommaAmount } from '@domain/money/amountText'
import type { Available } from './useAvailable'

/** Names the coin of a withdrawal and how much of it the account has. */
export function AvailableHead({ asset: { symbol }, balance }: Available) {
  return <CoinHead symbol={symbol} balance={balance.eq(0) ? '0' : formatCommaAmount(balance.toFixed())} />
}
