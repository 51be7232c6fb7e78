import { getAssetName } from '@domain/money/assetName'
import { trimmedNumber } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import { price_text } from '@domain/money/priceText'
import { memo } from 'react'
import { type FillColumn, Fills } from './Fills'
import styles from './MarketFills.module.css'
import { useText } from './text'
import { useMarketData } from './useMarketData'

/** The newest trades of a market, with price and amount. */
export const MarketFills = memo(function MarketFills({ market }: { market: MarketPair }) {
  const text = useText()
  const fills = useMarketData(market, state => state.activeMarketHistory)
  const { base, quote } = market
  const columns: readonly FillColumn[] = [
    {
      head: text('webapp.order.price', { base: getAssetName(base) }),
      cell: fill => price_text(fill.getPrice(), quote, base),
    },
    {
      head: text('webapp.order.amount', { quote: getAssetName(quote) }),
      cell: ({ receives }) => trimmedNumber(receives.getAmount({ real: true }), quote.precision),
    },
  ]
  return (
    <section className={styles['fills']}>
      <h2>{text('transaction_history_all')}</h2>
      <Fills fills={fills} columns={columns} green="asks" />
    </section>
  )
})
