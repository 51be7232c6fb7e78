import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { useChainObjects } from '@domain/live/useChainObject'
import { useMemo } from 'react'
import { type Holdings, holdingsOf } from './holdingsOf'

export type { Holdings } from './holdingsOf'

/** Returns undefined until the account is known, and the same object while nothing in it changes. */
export function useHoldings(account: Answer<ChainAccount>): Holdings | undefined {
  const objects = useChainObjects(
    account ? [...Object.values(account.balances), ...account.orders, ...account.call_orders] : [],
  )
  const holdings = useMemo(() => holdingsOf(objects), [objects])
  return account ? holdings : undefined
}
