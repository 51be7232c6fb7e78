import { type AmountChecks, aboveZero, atLeast, notEmpty, withinBalance } from '@domain/money/amountRules'
import { text } from './text'

/** An empty text, or digits with a point between them: neither ".5" nor "1,000". */
export const PLAIN = /^(\d+(\.\d+)?)?$/

/** Rules for an amount of one of the gateway's coins. `least`: in whole units. */
export function coinRules(least: string | number | null): AmountChecks {
  const missing = text('webapp.home.newComer.fundDeposit5')
  const isEnough = atLeast(least, least => text('webapp.home.newComer.fundDeposit2', { least }))
  return {
    spelling: { pattern: PLAIN, error: missing },
    limits: [withinBalance(text('webapp.home.newComer.fundDeposit1'))],
    rules: [notEmpty(missing), isEnough, aboveZero(missing)],
  }
}

/** Rules for an amount of the chain's own coin, which is sent in whole units. */
export function coreCoinRules(least: string | number | null): AmountChecks {
  const missing = text('webapp.wallet.tips2')
  const isEnough = atLeast(least, least => text('webapp.wallet.tips4', { least }))
  return {
    spelling: { pattern: /^\d*$/, error: missing },
    limits: [withinBalance(text('webapp.wallet.tips3'))],
    rules: [notEmpty(missing), isEnough, aboveZero(missing)],
  }
}
