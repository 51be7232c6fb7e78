import type { LimitOrderObject } from '@chainlib/chain/objects'
import type { Arguments } from '../Arguments.ts'
import { chainTime, msOfTime } from '../amounts.ts'
import type { Methods } from '../methods.ts'
import { bucketSizes, bucketsOf } from './buckets.ts'
import { marketOf } from './markets.ts'

export const marketMethods: Methods = {
  subscribe_to_market(_, args, caller) {
    caller.subscribeToMarket(args.number(0), marketOf(args.text(1), args.text(2)))
  },

  unsubscribe_from_market(_, args, caller) {
    caller.unsubscribeFromMarket(marketOf(args.text(0), args.text(1)))
  },

  /** Up to `limit` orders of each side, the best price first. */
  get_limit_orders({ objects }, args) {
    const [base, quote, limit] = [args.text(0), args.text(1), limitAt(args, 2, 300)]
    const orders = [...objects.all('1.7')]
    const selling = (sold: string, wanted: string) =>
      orders
        .filter(({ sell_price }) => sell_price.base.asset_id === sold && sell_price.quote.asset_id === wanted)
        .sort((a, b) => priceOf(a) - priceOf(b))
        .slice(0, limit)
    return [...selling(base, quote), ...selling(quote, base)]
  },

  /** The positions closest to their call price first. */
  get_call_orders({ objects }, args) {
    const [asset, limit] = [args.text(0), limitAt(args, 1, 300)]
    const ratio = ({ base, quote }: LimitOrderObject['sell_price']) => Number(base.amount) / Number(quote.amount)
    return [...objects.all('1.8')]
      .filter(({ call_price }) => call_price.quote.asset_id === asset)
      .sort((a, b) => ratio(a.call_price) - ratio(b.call_price))
      .slice(0, limit)
  },

  get_settle_orders({ objects }, args) {
    const [asset, limit] = [args.text(0), limitAt(args, 1, 300)]
    return [...objects.all('1.4')]
      .filter(({ balance }) => balance.asset_id === asset)
      .sort((a, b) => (a.settlement_date < b.settlement_date ? -1 : 1))
      .slice(0, limit)
  },
}

export const marketHistoryMethods: Methods = {
  get_market_history_buckets: () => bucketSizes,

  get_market_history({ trades }, args) {
    const market = marketOf(args.text(0), args.text(1))
    return bucketsOf(trades.of(market), market, args.number(2), msOfTime(args.text(3)), msOfTime(args.text(4)))
  },

  /** Newest first. Each trade has two entries: the maker's fill and the taker's. */
  get_fill_order_history({ trades }, args) {
    const [base, quote] = marketOf(args.text(0), args.text(1))
    const limit = limitAt(args, 2, 100)
    const all = trades.of([base, quote])
    return all
      .slice(-limit)
      .flatMap(({ time, taker, maker }, index) =>
        [taker, maker].map((op, side) => {
          const sequence = 2 * (Math.max(0, all.length - limit) + index) + side
          return { id: `5.0.${sequence}`, key: { base, quote, sequence: -sequence }, time: chainTime(time), op }
        }),
      )
      .reverse()
      .slice(0, limit)
  },
}

/** The price that an order asks for one unit of what it sells. */
function priceOf({ sell_price: { base, quote } }: LimitOrderObject): number {
  return Number(quote.amount) / Number(base.amount)
}

function limitAt(args: Arguments, index: number, max: number): number {
  const limit = args.number(index)
  if (limit < 0 || limit > max) throw new Error(`limit must not exceed ${max}`)
  return limit
}
