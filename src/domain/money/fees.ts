import type { ChainAsset, GlobalProperties } from '@chainlib/chain/objects'
import { ChainTypes, type OperationName } from '@chainlib/serializer/ChainTypes'
import { CHAIN_ASSET_ID } from '@core/config'
import Big from 'big.js'
import { convertValue } from './convert'

/** Returns the fee of an operation in smallest units of the core asset, not rounded. A memo costs by its size. */
export function estimateFee(operation: OperationName, globals: GlobalProperties, memo = ''): number {
  const { parameters, scale } = globals.parameters.current_fees
  const row = parameters[ChainTypes.operations.number(operation)]?.[1]
  if (!row) throw new Error(`The chain names no fee for ${operation}`)
  const memoFee = memo ? (Number(row['price_per_kbyte'] ?? 0) * memoSize(memo)) / 1024 : 0
  return ((Number(row['fee'] ?? 0) + memoFee) * scale) / 10_000
}

/** Returns the bytes of a memo on the chain: two keys, a nonce, and the text with its checksum in whole cipher blocks. */
function memoSize(text: string): number {
  const message = 16 * (Math.floor((new TextEncoder().encode(text).length + 4) / 16) + 1)
  return 75 + message + (message < 128 ? 1 : message < 16_384 ? 2 : 3)
}

/** Returns a core fee in smallest units of an asset, rounded up. Undefined if the asset has no usable rate. */
export function feeIn(asset: ChainAsset, coreFee: number): number | undefined {
  if (asset.id === CHAIN_ASSET_ID) return Math.max(1, Math.ceil(coreFee))
  const rate = coreRate(asset)
  const fee = rate && convertValue({ from: rate.core, to: rate.own }, new Big(coreFee))
  return fee && Math.max(1, Number(fee.toFixed(0, Big.roundUp)))
}

/** Returns what units of an asset are worth in smallest units of the core asset, by the rate for fees. */
export function coreWorth(asset: ChainAsset, units: number): number {
  const rate = coreRate(asset)
  const worth = rate && convertValue({ from: rate.own, to: rate.core }, new Big(units))
  return worth ? Number(worth.toFixed(0, Big.roundDown)) : 0
}

function coreRate({ id, options }: ChainAsset): { own: bigint; core: bigint } | undefined {
  const { base, quote } = options.core_exchange_rate
  const [own, core] = base.asset_id === id ? [base, quote] : [quote, base]
  if (own.asset_id !== id || core.asset_id !== CHAIN_ASSET_ID) return undefined
  return { own: BigInt(own.amount), core: BigInt(core.amount) }
}
