import type { AssetAmount } from '@chainlib/chain/objects'
import { msOfTime, nodeAmount } from './amounts.ts'
import type { OlderBalance } from './records.ts'

/** What can be claimed of an older balance by now: all of it, or a share that grows evenly with the time. */
export function vested({ balance, vesting_policy }: OlderBalance, now: number): AssetAmount {
  if (!vesting_policy) return balance
  const { begin_balance, begin_timestamp, vesting_duration_seconds } = vesting_policy
  const begin = BigInt(begin_balance)
  const duration = BigInt(vesting_duration_seconds)
  const passed = BigInt(Math.max(0, Math.floor((now - msOfTime(begin_timestamp)) / 1_000)))
  const grown = passed >= duration ? begin : (begin * passed) / duration
  const free = grown - (begin - BigInt(balance.amount))
  return { ...balance, amount: nodeAmount(free > 0n ? free : 0n) }
}
