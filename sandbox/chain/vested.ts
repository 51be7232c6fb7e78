import type { AssetAmount, VestingBalance } from '@chainlib/chain/objects'
import { msOfTime, nodeAmount } from './amounts.ts'
import type { OlderBalance } from './records.ts'

/** The part of a balance that can be claimed. With a vesting policy it grows linearly. */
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

/** Each coin earns one coin second a second, up to the vesting period. */
export function coinSecondsEarned({ balance, policy: [, policy] }: VestingBalance, now: number): bigint {
  const passed = Math.max(0, Math.floor((now - msOfTime(String(policy['coin_seconds_earned_last_update']))) / 1_000))
  const earned = BigInt(String(policy['coin_seconds_earned'])) + BigInt(balance.amount) * BigInt(passed)
  const most = BigInt(balance.amount) * BigInt(String(policy['vesting_seconds']))
  return earned < most ? earned : most
}
