import Big from 'big.js'
import { parseAmount } from './parseAmount'
import { plainNumber } from './plainNumber'

/** What a rule knows of an amount. */
interface Entered {
  /** The text as typed. Undefined until the user has typed. */
  readonly text: string | undefined
  /** What would be sent, in whole units. 0 for a field that has been emptied, undefined if the text is no amount. */
  readonly amount: Big | undefined
  /** Balance in whole units. Undefined while it is not known. */
  readonly balance: Big | undefined
  /** Until the form is sent, a field without an amount is no mistake. */
  readonly isSending: boolean
  /** Whether the user may type on: "0" may become "0.5". */
  readonly isTyping: boolean
}

/** Returns an error text for the user, or undefined if the amount passes or cannot be checked yet. */
export type AmountRule = (entered: Entered) => string | undefined

/** What a form checks a typed amount for. */
export interface AmountChecks {
  /** Precision of the asset. Digits beyond it are cut. */
  readonly precision?: number | undefined
  /** Balance in whole units. Undefined while it is loading, null if it could not be read. */
  readonly balance?: string | number | Big | null | undefined
  /** Pattern of the only texts that the form takes. Default: every amount. */
  readonly spelling?: { readonly pattern: RegExp; readonly error: string } | undefined
  /** Rules that are checked first. An amount that breaks one is removed when the user leaves the field. */
  readonly limits?: readonly AmountRule[] | undefined
  /** Rules that are checked in order, after the limits. */
  readonly rules?: readonly AmountRule[] | undefined
  /** Rules whose text shows as a remark: the amount can still be sent. */
  readonly remarks?: readonly AmountRule[] | undefined
}

/** Returns the first error of a typed text. An untouched field has no text. */
export function amountError(
  text: string | undefined,
  checks: AmountChecks,
  { isSending = true, isTyping = false }: Partial<Pick<Entered, 'isSending' | 'isTyping'>> = {},
): string | undefined {
  const { precision, balance, spelling, limits = [], rules = [] } = checks
  if (text !== undefined && spelling && !spelling.pattern.test(text)) return spelling.error
  const amount = text === '' ? '0' : parseAmount(text ?? '', precision)
  const entered = {
    text,
    amount: amount === undefined ? undefined : new Big(amount),
    balance: balance === undefined || balance === null ? undefined : new Big(balance),
    isSending,
    isTyping,
  }
  for (const rule of [...limits, ...rules]) {
    const error = rule(entered)
    if (error !== undefined) return error
  }
  return undefined
}

/** Refuses a text that is not an amount. 0 passes. */
export const anAmount =
  (error: string): AmountRule =>
  ({ amount }) =>
    amount ? undefined : error

/** Refuses to send an empty field. */
export const notEmpty =
  (error: string): AmountRule =>
  ({ text, isSending }) =>
    isSending && !text ? error : undefined

/** Refuses to send nothing, 0 or "-5". */
export const aboveZero =
  (error: string): AmountRule =>
  ({ text = '', amount, isSending }) =>
    isSending && (amount ? amount.eq(0) : /^\s*(-|$)/.test(text)) ? error : undefined

/** Refuses less than a minimum, which `error` gets as a plain decimal. Without a minimum (null) every amount passes. */
export const atLeast =
  (minimum: string | number | null, error: (minimum: string) => string): AmountRule =>
  ({ amount }) =>
    minimum !== null && amount?.lt(minimum) ? error(plainNumber(minimum)) : undefined

/** Refuses more than a maximum, which `error` gets as a plain decimal. Without a maximum (null) every amount passes. */
export const atMost =
  (maximum: string | number | null, error: (maximum: string) => string): AmountRule =>
  ({ amount }) =>
    maximum !== null && amount?.gt(maximum) ? error(plainNumber(maximum)) : undefined

export const withinBalance =
  (error: string): AmountRule =>
  ({ amount, balance }) =>
    balance && amount?.gt(balance) ? error : undefined

/** Refuses everything but whole numbers, or whole hundreds. */
export const inStepsOf =
  (step: 1 | 100, error: string): AmountRule =>
  ({ amount }) =>
    amount?.mod(step).eq(0) ? undefined : error
