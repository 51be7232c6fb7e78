import { fromChainAmount, powerOfTen, quotientDecimals } from '@domain/money/decimal'
import type { BookOrder } from '@domain/money/orders/BookOrder'

const SIGNIFICANT_DIGITS = 4

/**
 * Returns the price at which a new order matches this one: an ask's price is rounded up, a bid's down. Tiny prices have as
 * many decimals as four significant digits need.
 */
export function priceToMeet(order: BookOrder): string {
  const { base: sold, quote: wanted } = order.sellPrice()
  const [paid, traded] = order.isBid() ? [sold, wanted] : [wanted, sold]
  const whole = BigInt(paid.amount) * powerOfTen(traded.precision)
  const divisor = BigInt(traded.amount) * powerOfTen(paid.precision)
  const decimals = quotientDecimals(whole, divisor, SIGNIFICANT_DIGITS)
  const dividend = whole * powerOfTen(decimals)
  const roundsUp = !order.isBid() && dividend % divisor > 0n
  return fromChainAmount(dividend / divisor + (roundsUp ? 1n : 0n), decimals)
}
