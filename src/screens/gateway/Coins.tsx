import { Empty } from '@ui/Empty'
import { LoadAgain } from '@ui/LoadAgain'
import { SkeletonRows } from '@ui/SkeletonRows'
import { CoinItem } from './CoinItem'
import { useCoinRows } from './useCoinRows'
import { useTradePairs } from './useTradePairs'

/** The coins of the gateway, with what the account holds of each. */
export function Coins({ account }: { account: string }) {
  const { pairs, failed, reload } = useTradePairs()
  const rows = useCoinRows(pairs, account)
  if (!pairs && failed) return <LoadAgain onRetry={reload} />
  if (!rows) return <SkeletonRows />
  if (rows.length === 0) return <Empty />
  return (
    <ul>
      {rows.map(row => (
        <CoinItem key={row.symbol} {...row} />
      ))}
    </ul>
  )
}
