import type { ChainAsset } from '@chainlib/chain/objects'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import { percentText } from './percentText'

/** The flag of an asset whose issuer keeps a share of what trades bring in it. */
const CHARGE_MARKET_FEE = 0x01

/** Returns this share in hundredths of a percent. */
function marketFeeShare({ options }: ChainAsset): number {
  const isCharged = (options.flags & CHARGE_MARKET_FEE) !== 0 && toBigInt(options.max_market_fee) > 0n
  return isCharged ? options.market_fee_percent : 0
}

/**
 * Returns what arrives at least when an order brings this amount, in smallest units. `max_market_fee` does not lower the fee
 * here: it limits that of a single trade, and any number of trades can fill the order.
 */
export function afterMarketFee(asset: ChainAsset, received: bigint): bigint {
  return received - (received * BigInt(marketFeeShare(asset))) / 10_000n
}

/** Returns "0.2%". */
export function marketFeeText(asset: ChainAsset): string {
  return percentText(marketFeeShare(asset) / 10_000)
}
