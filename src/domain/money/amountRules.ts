import Big from 'big.js'
import { isDecimalAmount } from './amountText'
import { fromChainAmount, toChainAmount } from './decimal'

/** In whole units, exact. `amount` is undefined if the text is not a number, `balance` while it is not known. */
export interface Entered {
  readonly amount: Big | undefined
  readonly balance: Big | undefined
}

/** Returns the refusal, or undefined if the amount passes or cannot be checked yet. A refusal is a text for the user. */
export type AmountRule = (entered: Entered) => string | undefined

/** Refuses a text that is not a number. 0 passes. */
export const anAmount =
  (refusal: string): AmountRule =>
  ({ amount }) =>
    amount ? undefined : refusal

/** `least` and `unit` follow the refusal. Without a minimum every amount passes. */
export const atLeast =
  (least: string | number | null, refusal: string, unit = ''): AmountRule =>
  ({ amount }) =>
    least !== null && amount?.lt(least) ? `${refusal}${new Big(least).toFixed()}${unit}` : undefined

export const withinBalance =
  (refusal: string): AmountRule =>
  ({ amount, balance }) =>
    balance && amount?.gt(balance) ? refusal : undefined

export function firstRefusal(rules: readonly AmountRule[], entered: Entered): string | undefined {
  for (const rule of rules) {
    const refusal = rule(entered)
    if (refusal !== undefined) return refusal
  }
  return undefined
}

/** Returns the amount as it would be sent: a plain decimal, digits beyond the precision cut off. */
export function enteredAmount(text: string, precision: number): Big | undefined {
  const units = isDecimalAmount(text) ? toChainAmount(text, precision) : undefined
  return units === undefined ? undefined : new Big(fromChainAmount(units, precision))
}
