import type { GatewayTradePair } from '@domain/services/ZorbDexMethod'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import { Fragment, type ReactNode } from 'react'
import { Navigate, useLocation } from 'react-router'
import { useTradePairs } from './useTradePairs'

interface PairPageProps {
  tradePairId: string | undefined
  direction: 'openRecharge' | 'openWithdraw'
  /** Mounted again for each pair and link, so that no typed text is left from another. */
  children(pair: GatewayTradePair): ReactNode
}

/** Wraps each page of one trade pair. A pair that is unknown or closed for this direction leads back to the wallet tab. */
export function PairPage({ tradePairId, direction, children }: PairPageProps): ReactNode {
  const { key, search } = useLocation()
  const { data: pairs, confirmed, failure, reload } = useTradePairs()
  const pair = pairs?.find(other => String(other.tradePairId) === tradePairId)
  // A withdrawal checks its terms again before it is paid. Nothing can check a deposit, which comes from outside, and one below the
  // smallest amount is lost.
  if (pair && pair[direction] !== 0 && (confirmed || direction === 'openWithdraw')) {
    return <Fragment key={`${tradePairId} ${search}`}>{children(pair)}</Fragment>
  }
  if (failure) {
    return (
      <Screen>
        <LoadAgain onRetry={reload}>{failure}</LoadAgain>
      </Screen>
    )
  }
  // The stored list may be older than the pair.
  if (!confirmed) return <Loading />
  // With a key, because this page may stay for the next address.
  return <Navigate key={key} to="/account/recDraw" replace />
}
