import { livePair } from '@domain/market/PairSubscription'
import { format_number } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import type { BookOrder } from '@domain/money/orders/BookOrder'
import { LoadAgain } from '@ui/LoadAgain'
import { memo, useMemo } from 'react'
import { bookDecimals, dealLevels } from './bookLevels'
import styles from './DealBook.module.css'
import { LatestPrice } from './LatestPrice'
import { OrderBook } from './OrderBook'
import { useText } from './text'
import { useMarketData, useUnreadPart } from './useMarketData'

const AMOUNT_DECIMALS = 4

interface DealBookProps {
  market: MarketPair
  onPick(order: BookOrder): void
}

/** The newer order book: the levels of both sides, with the latest price between them. */
export const DealBook = memo(function DealBook({ market, onPick }: DealBookProps) {
  if (useUnreadPart(market) === 'book') return <LoadAgain onRetry={() => livePair.readAgain()} />
  return (
    <section className={styles['book']}>
      <Levels side="asks" market={market} onPick={onPick} />
      <LatestPrice market={market} />
      <Levels side="bids" market={market} onPick={onPick} />
    </section>
  )
})

/** Renders again only when its own side has changed. */
function Levels({ side, market, onPick }: DealBookProps & { side: 'asks' | 'bids' }) {
  const text = useText()
  const isAsks = side === 'asks'
  const name = text(isAsks ? 'webapp.deal.sell' : 'webapp.deal.buy')
  const rows = useMarketData(market, ({ marketData }) => marketData[isAsks ? 'combinedAsks' : 'combinedBids'])
  const decimals = useMarketData(market, ({ marketData }) => bookDecimals(marketData))
  const entries = useMemo(() => {
    if (!rows || decimals === undefined) return undefined
    const levels = dealLevels(rows, decimals)
    const largest = Math.max(...levels.map(({ amount }) => amount))
    return levels.map(({ rank, order, price: best, amount }) => {
      const price = format_number(best, decimals)
      return {
        key: price,
        order,
        cells: [`${name}${rank}`, price, format_number(amount, AMOUNT_DECIMALS)] as const,
        depth: Math.round((amount / largest) * 10_000) / 100,
      }
    })
  }, [rows, decimals, name])
  return <OrderBook side={side} entries={entries} upwards={isAsks} onPick={onPick} />
}
