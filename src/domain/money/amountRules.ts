import Big from 'big.js'
import { parseAmount } from './parseAmount'
import { plainNumber } from './plainNumber'

/** What a rule knows of an amount. */
interface Entered {
  /** Undefined until the user has typed. */
  readonly text: string | undefined
  /** In whole units, exact: what would be sent. 0 for a field that has been emptied, undefined if the text is no amount. */
  readonly amount: Big | undefined
  /** In whole units. Undefined while it is not known. */
  readonly balance: Big | undefined
  /** Until the form is sent, a field without an amount is no mistake. */
  readonly isSending: boolean
}

/** Returns the refusal, or undefined if the amount passes or cannot be checked yet. A refusal is a text for the user. */
export type AmountRule = (entered: Entered) => string | undefined

/** What a form checks a typed amount for. */
export interface AmountChecks {
  /** Of the asset. Digits beyond it are cut. */
  readonly precision?: number | undefined
  /** In whole units. Undefined while it is loading, null if it could not be read. */
  readonly balance?: string | number | Big | null | undefined
  /** The only texts that the form takes, where it does not take every amount. */
  readonly spelling?: { readonly pattern: RegExp; readonly refusal: string } | undefined
  /** An amount beyond them is removed when the user leaves the field. */
  readonly limits?: readonly AmountRule[] | undefined
  /** Checked in order, after the limits. */
  readonly rules?: readonly AmountRule[] | undefined
  /** Their texts show as a remark: such an amount can still be sent. */
  readonly remarks?: readonly AmountRule[] | undefined
}

/** Returns why a typed text is refused: the first reason. An untouched field has no text. */
export function refusalOf(
  text: string | undefined,
  checks: AmountChecks,
  { isSending = true }: { readonly isSending?: boolean } = {},
): string | undefined {
  const { precision, balance, spelling, limits = [], rules = [] } = checks
  if (text !== undefined && spelling && !spelling.pattern.test(text)) return spelling.refusal
  const amount = text === '' ? '0' : parseAmount(text ?? '', precision)
  const entered = {
    text,
    amount: amount === undefined ? undefined : new Big(amount),
    balance: balance === undefined || balance === null ? undefined : new Big(balance),
    isSending,
  }
  for (const rule of [...limits, ...rules]) {
    const refusal = rule(entered)
    if (refusal !== undefined) return refusal
  }
  return undefined
}

/** Refuses a text that is not an amount. 0 passes. */
export const anAmount =
  (refusal: string): AmountRule =>
  ({ amount }) =>
    amount ? undefined : refusal

/** Refuses to send an empty field. */
export const notEmpty =
  (refusal: string): AmountRule =>
  ({ text, isSending }) =>
    isSending && !text ? refusal : undefined

/** Refuses to send nothing, 0 or "-5". */
export const aboveZero =
  (refusal: string): AmountRule =>
  ({ text = '', amount, isSending }) =>
    isSending && (amount ? amount.eq(0) : /^\s*(-|$)/.test(text)) ? refusal : undefined

/** `refusal` gets the least amount as a plain decimal. Without one (null) every amount passes. */
export const atLeast =
  (least: string | number | null, refusal: (least: string) => string): AmountRule =>
  ({ amount }) =>
    least !== null && amount?.lt(least) ? refusal(plainNumber(least)) : undefined

/** `refusal` gets the highest amount as a plain decimal. Without one (null) every amount passes. */
export const atMost =
  (most: string | number | null, refusal: (most: string) => string): AmountRule =>
  ({ amount }) =>
    most !== null && amount?.gt(most) ? refusal(plainNumber(most)) : undefined

export const withinBalance =
  (refusal: string): AmountRule =>
  ({ amount, balance }) =>
    balance && amount?.gt(balance) ? refusal : undefined

/** Refuses everything but whole numbers, or whole hundreds. */
export const inStepsOf =
  (step: 1 | 100, refusal: string): AmountRule =>
  ({ amount }) =>
    amount?.mod(step).eq(0) ? undefined : refusal
