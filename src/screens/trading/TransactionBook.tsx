import { AssetName } from '@domain/live/AssetName'
import type { BookRow } from '@domain/market/orderBook'
import { livePair } from '@domain/market/PairSubscription'
import type { Side } from '@domain/market/placing/orderEntry'
import { format_number } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import { parseOrder } from '@domain/money/orderView'
import { LoadAgain } from '@ui/LoadAgain'
import { useMemo } from 'react'
import { bookDecimals, nearestOrders } from './bookLevels'
import { OrderBook } from './OrderBook'
import styles from './TransactionBook.module.css'
import { useText } from './text'
import { useMarketData, useUnreadPart } from './useMarketData'

const DECIMALS = 4

interface TransactionBookProps {
  market: MarketPair
  /** Whether the user buys or sells. The orders to trade with are on top. */
  side: Side
  onPick(row: BookRow): void
}

/** The older order book: the orders next to the spread, the best of both sides in the middle. */
export function TransactionBook({ market, side, onPick }: TransactionBookProps) {
  const text = useText()
  const unread = useUnreadPart(market)
  const [upper, lower] = side === 'buy' ? (['asks', 'bids'] as const) : (['bids', 'asks'] as const)
  if (unread === 'book') return <LoadAgain onRetry={() => livePair.readAgain()} />
  return (
    <section className={styles['book']}>
      <p>
        <AssetName name={market.base.id} />
        <AssetName name={market.quote.id} />
        <span>{text('transaction_depthPrice')}</span>
      </p>
      <Nearest key={upper} side={upper} market={market} upwards onPick={onPick} />
      <hr />
      <Nearest key={lower} side={lower} market={market} onPick={onPick} />
    </section>
  )
}

interface NearestProps {
  side: 'asks' | 'bids'
  market: MarketPair
  upwards?: boolean
  onPick(row: BookRow): void
}

function Nearest({ side, market, upwards = false, onPick }: NearestProps) {
  const rows = useMarketData(market, ({ marketData }) =>
    side === 'asks' ? marketData.combinedAsks : marketData.combinedBids,
  )
  const priceDecimals = useMarketData(market, ({ marketData }) => bookDecimals(marketData, DECIMALS))
  const entries = useMemo(
    () =>
      rows &&
      nearestOrders(rows).map(row => {
        const { amount, value } = parseOrder(row.order, market)
        const cells = [
          format_number(value, DECIMALS),
          format_number(amount, DECIMALS),
          format_number(row.price, priceDecimals ?? DECIMALS),
        ] as const
        return { key: row.order.id, order: row, cells }
      }),
    [rows, priceDecimals, market],
  )
  return <OrderBook side={side} entries={entries} upwards={upwards} onPick={onPick} />
}
