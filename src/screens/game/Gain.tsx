import { Digits } from '@ui/Digits'
import type Big from 'big.js'

/** What an order has won or lost. "0" where nothing is won or lost yet. */
export function Gain({ amount }: { amount: Big | undefined }) {
  const colour = amount && (amount.lt(0) ? 'change down' : 'change')
  return (
    <span className={`amount large ${colour ?? ''}`}>
      <Digits>{amount?.toFixed(2) ?? '0'}</Digits> <small>{'USDT'}</small>
    </span>
  )
}
