import type { Answer } from '@chainlib/chain/objects'
import { useAsset } from '@domain/live/useChainObject'
import { livePair } from '@domain/market/PairSubscription'
import { isTurned, type MarketPair } from '@domain/money/market'
import { useEffect, useMemo } from 'react'
import { useLocation, useNavigate } from 'react-router'

/**
 * Returns the market of an address ("ZORB.ZTK_ZORB.USDT"), which `MarketsStore` follows while the page is mounted.
 * Prediction markets are quote assets: an address with one as the base is replaced by the same market the other way round.
 */
export function useMarket(marketID: string): Answer<MarketPair> {
  const [quoteSymbol, baseSymbol] = marketID.split('_')
  const quote = useAsset(quoteSymbol ?? '')
  const base = useAsset(baseSymbol ?? '')
  const market = useMemo(() => {
    if (quote === null || base === null) return null
    if (!quote || !base) return undefined
    return quote.id === base.id ? null : { quote, base }
  }, [quote, base])

  const turns = !!market && isTurned(market)
  const shown = turns ? undefined : market
  useEffect(() => (shown ? livePair.follow(shown) : undefined), [shown])

  const { pathname } = useLocation()
  const navigate = useNavigate()
  useEffect(() => {
    if (turns) navigate(pathname.replace(marketID, `${baseSymbol}_${quoteSymbol}`), { replace: true })
  }, [turns, marketID, baseSymbol, quoteSymbol, pathname, navigate])
  return shown
}
