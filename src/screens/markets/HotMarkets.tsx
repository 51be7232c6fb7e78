import { coinName } from '@domain/money/assetName'
import type { ExchangeMarketEntry } from '@domain/services/ZorbDexMethod'
import { Change } from './Change'
import styles from './HotMarkets.module.css'
import { MarketFigure } from './MarketFigure'
import { exchangingDecimals, marketPrice, priceFigure, referencePrice } from './marketPrice'
import { marketKey, useListedMarket } from './useListedMarket'

const PAGE = 3

/** The markets that the services recommend, in pages that the user swipes through. */
export function HotMarkets({ markets }: { markets: readonly ExchangeMarketEntry[] }) {
  const pages = Array.from({ length: Math.ceil(markets.length / PAGE) }, (_, page) =>
    markets.slice(page * PAGE, (page + 1) * PAGE),
  )
  return (
    <div className={styles['banner']}>
      {pages.map(page => (
        <ul key={page.map(marketKey).join()}>
          {page.map(market => (
            <HotMarket key={marketKey(market)} market={market} />
          ))}
        </ul>
      ))}
    </div>
  )
}

function HotMarket({ market }: { market: ExchangeMarketEntry }) {
  const { ref, pair, stats } = useListedMarket(market)
  if (pair === null) return null
  return (
    <li ref={ref}>
      <p>
        {coinName(market.leftCoin)}/{coinName(market.rightCoin)}
      </p>
      <strong className="amount">
        <MarketFigure stats={stats} className={styles['waiting']}>
          {known => pair && priceFigure(marketPrice(known, pair) ?? referencePrice(pair) ?? 0, exchangingDecimals)}
        </MarketFigure>
      </strong>
      <Change stats={stats} plus />
    </li>
  )
}
