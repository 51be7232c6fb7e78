import { AssetName } from '@domain/live/AssetName'
import { PriceText } from '@domain/live/PriceText'
import type { MarketPair } from '@domain/money/market'
import { ArrowDown, ArrowUp } from 'lucide-react'
import styles from './LatestPrice.module.css'
import { useLatestTrade } from './useMarketData'

/** Maximum characters of a price that leave room for the arrow. */
const LINE_LENGTH = 10

/** The price of the newest trade, with its direction. A price that stayed the same has the arrow down. */
export function LatestPrice({ market }: { market: MarketPair }) {
  const latest = useLatestTrade(market)
  const Arrow = latest?.direction === 'up' ? ArrowUp : ArrowDown
  const isLong = latest && latest.price.text.length > LINE_LENGTH
  return (
    <p className={`amount ${styles['latest']} ${isLong ? styles['long'] : ''}`}>
      {latest && (
        <>
          <span>
            <PriceText preFormattedPrice={latest.price} />
          </span>
          <small>
            <AssetName name={market.base.symbol} />
          </small>
          <Arrow className={`icon ${styles[latest.direction] ?? ''}`} />
        </>
      )}
    </p>
  )
}
