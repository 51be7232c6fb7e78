import type { AssetAmount, NodeAmount, PriceRatio } from '@chainlib/chain/objects'

/** As a node writes it: what needs more than 32 bits goes out as text. */
export function nodeAmount(amount: bigint): NodeAmount {
  return amount >= -0x80000000n && amount <= 0xffffffffn ? Number(amount) : String(amount)
}

/** Into the other asset of a price. What is less than a smallest unit is cut. */
export function converted({ amount, asset_id }: AssetAmount, { base, quote }: PriceRatio): bigint {
  const [from, to] = base.asset_id === asset_id ? [base, quote] : [quote, base]
  return (BigInt(amount) * BigInt(to.amount)) / BigInt(from.amount)
}

export function coreAmount(amount: bigint): AssetAmount {
  return { amount: nodeAmount(amount), asset_id: '1.3.0' }
}

/** A time as the chain writes it: UTC without a zone, whole seconds. */
export function chainTime(ms: number): string {
  return new Date(ms).toISOString().slice(0, 19)
}

export function msOfTime(time: string): number {
  return Date.parse(`${time}Z`)
}
