import type { Answer, ChainAsset, GlobalProperties } from '@chainlib/chain/objects'
import { estimateFee, feeIn } from '@domain/money/fees'

/** Returns the fee in smallest units of the asset. Undefined while it is not known, and for an asset that cannot pay fees. */
export function estimateTransferFee(
  asset: Answer<ChainAsset>,
  globals: Answer<GlobalProperties>,
  memo = '',
): bigint | undefined {
  if (!asset || !globals) return undefined
  const fee = feeIn(asset, estimateFee('transfer', globals, memo))
  return fee === undefined ? undefined : BigInt(fee)
}
