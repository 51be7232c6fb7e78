import { type AmountRule, firstRefusal } from '@domain/money/amountRules'
import { readAmount } from '@domain/money/readAmount'
import Big from 'big.js'
import { text } from './text'

interface Checks {
  /** In whole units; undefined while it is not known. */
  readonly balance: string | number | undefined
  /** Why nothing is accepted now. */
  readonly closed: string | undefined
  /** The error text for an empty field, 0, and a text that is not a number. */
  readonly missing: string
  readonly rules: readonly AmountRule[]
}

/** Returns why the typed amount cannot be sent: the text of the first check that refuses it. */
export function amountRefusal(typed: string, { balance, closed, missing, rules }: Checks): string | undefined {
  if (closed !== undefined) return closed
  const amount = enteredAmount(typed)
  // Texts like "-5" are not amounts, but they are not above 0 either.
  if (amount ? amount.eq(0) : Number(typed) <= 0) return missing
  const refusal = firstRefusal(rules, { amount, balance: balance === undefined ? undefined : new Big(balance) })
  return refusal ?? (amount ? undefined : missing)
}

function enteredAmount(typed: string): Big | undefined {
  const plain = readAmount(typed)
  return plain === undefined ? undefined : new Big(plain)
}

/** Refuses everything but whole numbers. */
export const wholeAmount: AmountRule = ({ amount }) =>
  amount?.mod(1).eq(0) ? undefined : text('webapp.home.newComer.fundDeposit6')

/** For `validate`: refuses everything but a plain decimal without a leading zero, as "10" and "0.5". */
export function plainDecimal(typed: string): string | undefined {
  return /^(0|[1-9]\d*)(\.\d+)?$/.test(typed) ? undefined : text('webapp.publicTips.tip02')
}
