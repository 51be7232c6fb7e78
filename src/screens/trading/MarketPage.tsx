import type { MarketPair } from '@domain/money/market'
import { ButtonLink } from '@ui/ButtonLink'
import { Empty } from '@ui/Empty'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import { Fragment, type ReactNode } from 'react'
import { useParams } from 'react-router'
import { useText } from './text'
import { useMarket } from './useMarket'

/** The page of the market that the address names. Nothing that was entered for one market is kept for another. */
export function MarketPage({ children }: { children(market: MarketPair): ReactNode }) {
  const text = useText()
  const { marketID = '' } = useParams()
  const market = useMarket(marketID)
  if (market === undefined) return <Loading />
  if (market) return <Fragment key={`${market.quote.id}_${market.base.id}`}>{children(market)}</Fragment>
  return (
    <Screen>
      <Empty tile="bad">
        <p>{text('exchange.no_market')}</p>
        <ButtonLink to="/exchanging">{text('exchange.all_markets')}</ButtonLink>
      </Empty>
    </Screen>
  )
}
