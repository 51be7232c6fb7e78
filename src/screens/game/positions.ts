import Big from 'big.js'
import { FALLS, type GameOrder } from './gameOrder'

/** Returns what a running order would win (above 0) or lose at this price. Undefined if the price has not moved or is unknown. */
export function floatOf({ open, guessType, earn, amount }: GameOrder, price: Big | undefined): Big | undefined {
  const change = price?.minus(open ?? price)
  if (!change || change.eq(0)) return undefined
  return change.lt(0) === (guessType === FALLS) ? new Big(earn).minus(amount) : new Big(-amount)
}

/** Returns the sum of what all orders would win or lose, with two decimals, or "0" if none has moved. */
export function floatTotal(positions: readonly GameOrder[], price: Big | undefined): string {
  const floats = positions.map(position => floatOf(position, price)).filter(float => float !== undefined)
  return floats.length > 0 ? floats.reduce((sum, float) => sum.plus(float).round(2), new Big(0)).toFixed(2) : '0'
}

export function stakeTotal(orders: readonly GameOrder[]): string {
  return orders.reduce((sum, { amount }) => sum.plus(amount), new Big(0)).toFixed()
}

/** Returns what an order that is over has won, or lost with a minus sign. */
export function resultOf({ earn, amount }: Pick<GameOrder, 'earn' | 'amount'>): Big {
  return new Big(earn).minus(amount)
}

/** Returns a fraction as a percentage with two decimals; "--" while it is not known. */
export function rateText(rate: number | null | undefined): string {
  return typeof rate === 'number' ? `${new Big(rate).times(100).toFixed(2)}%` : '--'
}
