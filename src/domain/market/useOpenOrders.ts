import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { useChainObjects } from '@domain/live/useChainObject'
import type { MarketPair } from '@domain/money/market'
import { useMemo } from 'react'
import { type OpenOrder, openOrders, tradedAssets } from './openOrderList'

/**
 * Returns the account's open orders, each with the base and quote of its market, the lowest price first. `market` limits them to one
 * market and fixes its orientation. Undefined until all of them are known.
 */
export function useOpenOrders(account: Answer<ChainAccount>, market?: MarketPair): readonly OpenOrder[] | undefined {
  const orders = useChainObjects(account ? [...account.orders] : [])
  const assets = useChainObjects(market ? [] : tradedAssets(orders))
  const open = useMemo(() => openOrders(orders, assets, market), [orders, assets, market])
  return account === undefined ? undefined : open
}
