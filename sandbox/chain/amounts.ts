import type { AssetAmount, NodeAmount, PriceRatio } from '@chainlib/chain/objects'

/** Converts to the node's JSON form: a text if the amount needs more than 32 bits. */
export function nodeAmount(amount: bigint): NodeAmount {
  return amount >= -0x80000000n && amount <= 0xffffffffn ? Number(amount) : String(amount)
}

/** Converts to the other asset of a price, rounded down. */
export function converted({ amount, asset_id }: AssetAmount, { base, quote }: PriceRatio): bigint {
  const [from, to] = base.asset_id === asset_id ? [base, quote] : [quote, base]
  return (BigInt(amount) * BigInt(to.amount)) / BigInt(from.amount)
}

export function coreAmount(amount: bigint): AssetAmount {
  return { amount: nodeAmount(amount), asset_id: '1.3.0' }
}

/** The chain's time format: UTC without a zone, whole seconds. */
export function chainTime(ms: number): string {
  return new Date(ms).toISOString().slice(0, 19)
}

export function msOfTime(time: string): number {
  return Date.parse(`${time}Z`)
}
