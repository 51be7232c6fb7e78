import { useHeldCoins } from '@domain/products/useHeldCoins'
import { Empty } from '@ui/Empty'
import { LoadAgain } from '@ui/LoadAgain'
import { SkeletonRows } from '@ui/SkeletonRows'
import { CoinItem } from './CoinItem'
import { coinRows } from './coinRows'
import { useTradePairs } from './useTradePairs'

/** The coins of the gateway, with what the account holds of each. */
export function Coins({ account }: { account: string }) {
  const { data: pairs, failure, reload } = useTradePairs()
  const held = useHeldCoins(account)
  if (!pairs && failure) return <LoadAgain onRetry={reload}>{failure}</LoadAgain>
  if (!pairs || !held) return <SkeletonRows />
  const rows = coinRows(pairs, held)
  if (rows.length === 0) return <Empty />
  return (
    <ul>
      {rows.map(row => (
        <CoinItem key={row.symbol} {...row} />
      ))}
    </ul>
  )
}
