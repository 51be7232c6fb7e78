import { type AmountChecks, type AmountRule, aboveZero, anAmount, inStepsOf } from '@domain/money/amountRules'
import { text } from './text'

interface Checks {
  /** Why the service accepts nothing now. */
  readonly closed?: string | undefined
  /** The error of an empty field, of 0, and of a text that is no amount. */
  readonly missing: string
  readonly rules?: AmountChecks['rules']
}

/** Returns the checks of every amount that goes into a product or out of it. */
export function productRules({ closed, missing, rules = [] }: Checks): readonly AmountRule[] {
  return [() => closed, aboveZero(missing), ...rules, anAmount(missing)]
}

export function wholeAmount(): AmountRule {
  return inStepsOf(1, text('webapp.home.newComer.fundDeposit6'))
}

/** Returns the spelling for products that take only plain decimals without a leading zero, as "10" and "0.5". */
export function plainDecimal(): AmountChecks['spelling'] {
  return { pattern: /^(0|[1-9]\d*)(\.\d+)?$/, error: text('webapp.publicTips.tip02') }
}
