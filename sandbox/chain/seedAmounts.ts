import type { AssetAmount, NodeAmount } from '@chainlib/chain/objects'
import { assets, type SeedAsset } from '../assets.ts'
import { nodeAmount } from './amounts.ts'
import { accounts, type Units } from './seed.ts'

/** The amount of an asset that is worth `coreAmount`, at least its smallest unit. */
export function worthOf(coreAmount: number, symbol: string): number {
  const { worth = 1, precision } = seedAsset(symbol)
  return Math.max(1, Math.round((coreAmount / worth) * 10 ** precision)) / 10 ** precision
}

/** Converts whole units to smallest ones. */
export function units(amount: number, precision: number): NodeAmount {
  return nodeAmount(BigInt(Math.round(amount * 10 ** precision)))
}

export function seedAsset(symbol: string): SeedAsset {
  const found = assets.find(asset => asset.symbol === symbol)
  if (!found) throw new Error(`${symbol} is no seed asset`)
  return found
}

export function amountOf([amount, symbol]: Units): AssetAmount {
  const { id, precision } = seedAsset(symbol)
  return { amount: units(amount, precision), asset_id: id }
}

export function seedAccount(name: string): string {
  const found = accounts.find(account => account.name === name)
  if (!found) throw new Error(`${name} is no seed account`)
  return found.id
}
