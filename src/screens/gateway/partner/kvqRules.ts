import { type AmountChecks, type AmountRule, aboveZero, atLeast, withinBalance } from '@domain/money/amountRules'
import Big from 'big.js'
import { text } from '../text'
import { PLAIN } from '../withdrawalRules'
import type { PartnerRateEntry } from './partnerGateway'

/** The limits of a withdrawal of KVQ. Without a rate or a minimum, only the balance limits it. */
export function kvqLimits(rate: PartnerRateEntry | undefined): readonly AmountRule[] {
  const isCovered = withinBalance(text('webapp.wallet.no_balance'))
  if (!rate?.lowerLimit) return [isCovered]
  // The partner states its minimum in coins.
  const minimum = new Big(rate.lowerLimit).times(rate.tradeRate).toFixed()
  return [isCovered, atLeast(minimum, minimum => text('gateway.minimum_out', { minimum: `${minimum} KVQ` }))]
}

export function kvqRules(rate: PartnerRateEntry | undefined): AmountChecks {
  const missing = text('gateway.bad_amount')
  return { spelling: { pattern: PLAIN, error: missing }, limits: kvqLimits(rate), rules: [aboveZero(missing)] }
}
