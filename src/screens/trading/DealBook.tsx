import type { BookRow } from '@domain/market/orderBook'
import { format_number } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import type { BookOrder } from '@domain/money/orders/BookOrder'
import { memo, useMemo } from 'react'
import { bookDecimals, dealLevels } from './bookLevels'
import styles from './DealBook.module.css'
import { LatestPrice } from './LatestPrice'
import { OrderBook } from './OrderBook'
import { useText } from './text'
import { useMarketData } from './useMarketData'

const AMOUNT_DECIMALS = 4

interface DealBookProps {
  market: MarketPair
  onPick(order: BookOrder): void
}

/** The newer order book: the levels of both sides, with the latest price between them. */
export const DealBook = memo(function DealBook({ market, onPick }: DealBookProps) {
  const text = useText()
  const data = useMarketData(market, state => state.marketData)
  const decimals = bookDecimals(data?.highestBid.getPrice() || data?.lowestAsk.getPrice() || 1)
  return (
    <section className={styles['book']}>
      <OrderBook
        side="asks"
        upwards
        entries={useEntries(data?.combinedAsks, decimals, text('webapp.deal.sell'))}
        onPick={onPick}
      />
      <LatestPrice market={market} />
      <OrderBook
        side="bids"
        entries={useEntries(data?.combinedBids, decimals, text('webapp.deal.buy'))}
        onPick={onPick}
      />
    </section>
  )
})

function useEntries(rows: readonly BookRow[] | undefined, decimals: number, side: string) {
  return useMemo(() => {
    const levels = rows && dealLevels(rows, decimals)
    const largest = Math.max(...(levels?.map(({ amount }) => amount) ?? []))
    return levels?.map(({ rank, order, amount }) => {
      const price = format_number(order.getPrice(), decimals)
      return {
        key: price,
        order,
        cells: [`${side}${rank}`, price, format_number(amount, AMOUNT_DECIMALS)] as const,
        depth: Math.round((amount / largest) * 10_000) / 100,
      }
    })
  }, [rows, decimals, side])
}
