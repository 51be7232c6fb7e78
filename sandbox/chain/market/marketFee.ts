import type { AssetAmount } from '@chainlib/chain/objects'
import { nodeAmount } from '../amounts.ts'
import { credit } from '../balances.ts'
import type { Objects } from '../Objects.ts'

/** The flag of an asset that switches its market fee on. */
export const chargeMarketFee = 0x01

/** Credits what a trade brings, less the market fee, which its issuer can claim. Returns the fee. */
export function creditTrade(objects: Objects, owner: string, received: AssetAmount): AssetAmount {
  const { options, dynamic_asset_data_id } = objects.need('1.3', received.asset_id)
  const amount = BigInt(received.amount)
  const share = options.flags & chargeMarketFee ? (amount * BigInt(options.market_fee_percent)) / 10_000n : 0n
  const highest = BigInt(options.max_market_fee)
  const fee = share < highest ? share : highest
  credit(objects, owner, { ...received, amount: nodeAmount(amount - fee) })
  if (fee > 0n) {
    const data = objects.need('2.3', dynamic_asset_data_id)
    objects.put('2.3', { ...data, accumulated_fees: nodeAmount(BigInt(data.accumulated_fees) + fee) })
  }
  return { ...received, amount: nodeAmount(fee) }
}
