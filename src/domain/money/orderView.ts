import { format_number } from './formatNumber'
import type { MarketPair } from './market'
import type { BookOrder } from './orders/BookOrder'
import type { FillOrder } from './orders/FillOrder'
import { type PriceRules, type PriceText, price_to_text } from './priceText'

/** Returns what order lists show: the price in `base` for one `quote`, the amount in `quote`, the value in `base`. */
export function parseOrder(
  order: BookOrder,
  { base, quote }: MarketPair,
): { price: PriceText | undefined; amount: number; value: number } {
  const [amount, value] = order.isBid()
    ? [order.amountToReceive(), order.amountForSale()]
    : [order.amountForSale(), order.amountToReceive()]
  return {
    price: price_to_text(order.getPrice(), quote, base),
    amount: amount.getAmount({ real: true }),
    value: value.getAmount({ real: true }),
  }
}

/** Returns a row of a trade history: amounts as texts, that of the quote asset under `receives`. */
export function parse_order_history(fill: FillOrder, { base, quote }: MarketPair, rules: PriceRules = 'general') {
  return {
    ...price_to_text(fill.getPrice(), quote, base, rules),
    receives: format_number(fill.receives.getAmount({ real: true }), quote.precision),
    pays: format_number(fill.pays.getAmount({ real: true }), base.precision),
    className: fill.className,
    time: fill.time,
  }
}
