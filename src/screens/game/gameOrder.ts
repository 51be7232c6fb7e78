import { amount, numeric, orNull, textual } from '@core/schema'
import * as v from 'valibot'

const unknown = orNull(v.nullish(numeric))

/** A guess. What is not known yet has no value. */
export const gameOrder = v.object({
  orderNo: v.nullish(textual, ''),
  /** 1: the price falls. Else it rises. */
  guessType: v.nullish(numeric, 0),
  /** Length of its round. */
  period: v.nullish(numeric, 1),
  /** Unit of `period`. */
  periodType: v.nullish(textual, ''),
  /** The stake in USDT. */
  amount: v.nullish(numeric, 0),
  /** The price when the round starts. */
  open: unknown,
  /** The price when it ends. */
  close: unknown,
  /** What the order pays out with its stake; before the end, what it would pay out if it is won. */
  earn: v.nullish(numeric, 0),
  /** Rate of return, as a fraction. */
  earnRate: amount,
  feeAmount: unknown,
  /** Start of its round, in the services' time zone. */
  startTime: v.nullish(textual, ''),
  endTime: v.nullish(textual, ''),
})
export type GameOrder = Readonly<v.InferOutput<typeof gameOrder>>

export const FALLS = 1
