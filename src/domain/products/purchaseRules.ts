import { type AmountRule, aboveZero, inStepsOf } from '@domain/money/amountRules'
import { text } from './text'

/** Returns the checks of a purchase: products are sold for multiples of 100. */
export function purchaseRules(): readonly AmountRule[] {
  const error = text('webapp.home.newComer.formatError')
  return [aboveZero(error), inStepsOf(100, error)]
}
