import type { RequiredFee } from '@chainlib/chain/ChainNode'
import type { AssetAmount } from '@chainlib/chain/objects'
import { converted, coreAmount, nodeAmount } from './amounts.ts'
import { debit } from './balances.ts'
import type { Operation } from './defineOperation.ts'
import type { Objects } from './Objects.ts'

/** The fee in the core asset: a fixed part and a part per 1024 bytes, times the schedule's scale. */
function coreFee(objects: Objects, { wire: [id], feeName, paidBytes }: Operation): bigint {
  const { parameters, scale } = objects.need('2.0', '2.0.0').parameters.current_fees
  const [, amounts = {}] = parameters.find(([operation]) => operation === id) ?? []
  const fixed = BigInt(amounts[feeName] ?? 0)
  const bytes = BigInt(amounts['price_per_kbyte'] ?? 0) * BigInt(paidBytes)
  return ((fixed * 1024n + bytes) * BigInt(scale)) / (1024n * 10_000n)
}

export function requiredFee(objects: Objects, operation: Operation, asset: string): RequiredFee {
  const fee = inAsset(objects, coreFee(objects, operation), asset)
  return operation.proposed ? [fee, operation.proposed.map(inner => requiredFee(objects, inner, asset))] : fee
}

/** Converts a fee, rounded up. */
function inAsset(objects: Objects, core: bigint, asset: string): AssetAmount {
  if (asset === '1.3.0') return coreAmount(core)
  const rate = rateOf(objects, asset)
  const rounded = converted(coreAmount(core), rate)
  const isEnough = converted({ amount: nodeAmount(rounded), asset_id: asset }, rate) >= core
  return { amount: nodeAmount(isEnough ? rounded : rounded + 1n), asset_id: asset }
}

function rateOf(objects: Objects, asset: string) {
  const { symbol, options } = objects.need('1.3', asset)
  const rate = options.core_exchange_rate
  if (BigInt(rate.base.amount) === 0n || BigInt(rate.quote.amount) === 0n || rate.base.asset_id === rate.quote.asset_id)
    throw new Error(`${symbol} has no core exchange rate: fees cannot be paid in it`)
  return rate
}

/** Throws if the fee is too low. A fee in another asset is exchanged from that asset's fee pool. */
export function acceptFee(objects: Objects, operation: Operation): void {
  const { name, fee } = operation
  const needed = coreFee(objects, operation)
  const isCore = fee.asset_id === '1.3.0'
  const offered = isCore ? BigInt(fee.amount) : converted(fee, rateOf(objects, fee.asset_id))
  if (offered < needed)
    throw new Error(`insufficient fee: ${name} costs ${needed} in the core asset, offered ${offered}`)
  const { symbol, dynamic_asset_data_id } = objects.need('1.3', fee.asset_id)
  const data = objects.need('2.3', dynamic_asset_data_id)
  const pool = BigInt(data.fee_pool) - (isCore ? 0n : offered)
  if (pool < 0n) throw new Error(`the fee pool of ${symbol} has only ${data.fee_pool}, and the fee is ${offered}`)
  objects.put('2.3', {
    ...data,
    fee_pool: nodeAmount(pool),
    accumulated_fees: nodeAmount(BigInt(data.accumulated_fees) + BigInt(fee.amount)),
  })
}

export function payFee(objects: Objects, { actor, fee }: Operation): void {
  if (BigInt(fee.amount) > 0n) debit(objects, actor, fee)
}
