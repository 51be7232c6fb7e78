import { useMarketStats } from '@domain/market/useMarketStats'
import { getAssetName } from '@domain/money/assetName'
import { format_volume } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import styles from './MarketHead.module.css'
import { useText } from './text'
import { useLatestTrade } from './useMarketData'

const REFRESH_MS = 35_000

/** The latest price of a market in the colour of its direction, and the volumes of the last day. */
export function MarketHead({ market }: { market: MarketPair }) {
  const text = useText()
  const stats = useMarketStats(market, REFRESH_MS)
  const latest = useLatestTrade(market)
  const [base, quote] = [getAssetName(market.base), getAssetName(market.quote)]
  return (
    <header className={styles['head']}>
      <p>
        <span className="words">{text('transaction_latest')}</span> :{' '}
        <strong className={styles[latest?.direction ?? 'same']}>{latest?.price.text}</strong>
        {'\u00a0'}
        {base}/{quote}
      </p>
      <p>
        <span>
          {text('transaction_volume')} : {stats && `${format_volume(stats.volumeBase)} ${base}`}
        </span>
        <span>{stats && `${format_volume(stats.volumeQuote)} ${quote}`}</span>
      </p>
    </header>
  )
}
