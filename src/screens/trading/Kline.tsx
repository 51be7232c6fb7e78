import { livePair } from '@domain/market/PairSubscription'
import type { MarketPair } from '@domain/money/market'
import { ButtonLink } from '@ui/ButtonLink'
import type { DrawingTool } from '@ui/chart/drawings'
import { PriceChart } from '@ui/chart/PriceChart'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { useState } from 'react'
import { ChartToolbar } from './ChartToolbar'
import { priceDecimals, volumeDecimals } from './chartDecimals'
import { useChartIndicators } from './chartSettings'
import styles from './Kline.module.css'
import { MarketPage } from './MarketPage'
import { marketFeed } from './marketFeed'
import { useText } from './text'
import { useMarketData, useUnreadPart } from './useMarketData'
import { useZoom, ZoomPeriods } from './ZoomPeriods'

/** The price chart of a market. */
export default function Kline() {
  return <MarketPage>{market => <MarketChart market={market} />}</MarketPage>
}

function MarketChart({ market }: { market: MarketPair }) {
  const text = useText()
  // Another market is another page.
  const [feed] = useState(() => marketFeed(market))
  const bucketSize = useMarketData(market, state => state.bucketSize)
  const buckets = useMarketData(market, state => state.buckets)
  const decimals = useMarketData(market, priceDecimals)
  const indicators = useChartIndicators()
  const [zoom, setZoom] = useZoom()
  const [tool, setTool] = useState<DrawingTool>()
  const unread = useUnreadPart(market)
  const failure = unread && <LoadAgain onRetry={() => livePair.readAgain()} />
  if (!bucketSize || !buckets || decimals === undefined) return failure ?? <Loading />
  const form = `/deal/${market.quote.symbol}_${market.base.symbol}`
  return (
    <main className={styles['page']}>
      <div className={styles['chart']}>
        <ChartToolbar
          {...{ buckets, bucketSize, tool }}
          onBucketSize={seconds => void livePair.changeBucketSize(seconds)}
          onTool={setTool}
        />
        {failure ?? (
          <>
            <PriceChart
              {...{ feed, bucketSize, indicators, tool, zoom }}
              priceDecimals={decimals}
              volumeDecimals={volumeDecimals(market)}
              onToolDone={() => setTool(undefined)}
              figures
            />
            <ZoomPeriods zoom={zoom} onZoom={setZoom} />
          </>
        )}
      </div>
      <div className={styles['actions']}>
        <ButtonLink look="buy" to={`${form}/buy`}>
          {text('transaction_pay')}
        </ButtonLink>
        <ButtonLink look="sell" to={`${form}/sell`}>
          {text('transaction_sell')}
        </ButtonLink>
      </div>
    </main>
  )
}
