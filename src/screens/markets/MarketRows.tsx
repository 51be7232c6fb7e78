import { CoinIcon } from '@domain/live/CoinIcon'
import type { MarketPair } from '@domain/money/market'
import type { ExchangeMarketEntry } from '@domain/services/ZorbDexMethod'
import { useRowLimit } from '@ui/useRowLimit'
import { memo, type ReactNode } from 'react'
import { Link } from 'react-router'
import { Change } from './Change'
import { MarketFigure } from './MarketFigure'
import styles from './MarketRows.module.css'
import { marketPrice, type PriceDecimals, priceFigure } from './marketPrice'
import { marketKey, useListedMarket } from './useListedMarket'

/** Options in which the two lists of markets differ. */
export interface MarketLook {
  /** The interval of requests for prices. */
  readonly everyMs: number
  /** Whether a rise has a "+". */
  readonly plus: boolean
  path(marketID: string): string
  name(market: ExchangeMarketEntry): ReactNode
  /** Returns the unit behind the price. */
  unit?(market: ExchangeMarketEntry): ReactNode
  decimals(pair: MarketPair): PriceDecimals
  /** Returns the price of a market without a trade. */
  untraded(pair: MarketPair): number | undefined
}

/** Market rows in the given order. */
export function MarketRows({ markets, look }: { markets: readonly ExchangeMarketEntry[]; look: MarketLook }) {
  const limit = useRowLimit(markets.length)
  return (
    <ul>
      {markets.slice(0, limit).map(market => (
        <MarketRow key={marketKey(market)} market={market} look={look} />
      ))}
    </ul>
  )
}

interface MarketRowProps {
  market: ExchangeMarketEntry
  look: MarketLook
}

/** A market with its price and its change of the day. It leads to the trading page. */
const MarketRow = memo(function MarketRow({ market, look }: MarketRowProps) {
  const { ref, pair, stats } = useListedMarket(market, look.everyMs)
  if (pair === null) return null
  return (
    <li ref={ref}>
      <Link className={styles['market']} to={look.path(marketKey(market))}>
        <span className={styles['quote']}>
          <span className={styles['pair']}>
            <CoinIcon symbol={market.leftCoin} logo={market.quoteCoinLogo} />
            {look.name(market)}
          </span>
          <span className={`amount ${styles['price']}`}>
            <MarketFigure stats={stats} className={styles['waiting']}>
              {known =>
                pair && priceFigure(marketPrice(known, pair) ?? look.untraded(pair) ?? Number.NaN, look.decimals(pair))
              }
            </MarketFigure>{' '}
            <small>{look.unit?.(market)}</small>
          </span>
        </span>
        <Change stats={stats} plus={look.plus} />
      </Link>
    </li>
  )
})
