import { type AmountChecks, aboveZero, atLeast, notEmpty, withinBalance } from '@domain/money/amountRules'
import { text } from './text'

/** An empty text, or digits with a point between them: neither ".5" nor "1,000". */
export const PLAIN = /^(\d+(\.\d+)?)?$/

/** Rules for the withdrawal of one of the gateway's coins. `minimum`: the smallest withdrawal, in whole units. */
export function coinRules(minimum: string | number | null): AmountChecks {
  const missing = text('webapp.home.newComer.fundDeposit5')
  const isEnough = atLeast(minimum, minimum => text('webapp.home.newComer.fundDeposit2', { minimum }))
  return {
    spelling: { pattern: PLAIN, error: missing },
    limits: [withinBalance(text('webapp.home.newComer.fundDeposit1'))],
    rules: [notEmpty(missing), isEnough, aboveZero(missing)],
  }
}

/** Rules for the withdrawal of the chain's own coin, which is sent in whole units. */
export function coreCoinRules(minimum: string | number | null): AmountChecks {
  const missing = text('webapp.wallet.tips2')
  const isEnough = atLeast(minimum, minimum => text('webapp.wallet.tips4', { minimum }))
  return {
    spelling: { pattern: /^\d*$/, error: missing },
    limits: [withinBalance(text('webapp.wallet.tips3'))],
    rules: [notEmpty(missing), isEnough, aboveZero(missing)],
  }
}
