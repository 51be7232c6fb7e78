/*
 * Adds to and takes from account balances, '2.5' objects found by owner and asset, with the sums
 * made in BigInt and passed through nodeAmount before they are stored.
 */
import type { AccountBalance, AssetAmount } from '@chainlib/chain/objects'
import { nodeAmount } from './amounts.ts'
import { first } from './lookups.ts'
import type { Objects } from './Objects.ts'

export function credit(objects: Objects, owner: string, { amount, asset_id }: AssetAmount): void {
  const held = balanceOf(objects, owner, asset_id)
  const balance = nodeAmount(BigInt(held?.balance ?? 0) + BigInt(amount))
  objects.put('2.5', held ? { ...held, balance } : { id: objects.newId('2.5'), owner, asset_type: asset_id, balance })
}

export function debit(objects: Objects, owner: string, { amount, asset_id }: AssetAmount): void {
  const held = balanceOf(objects, owner, asset_id)
  const rest = BigInt(held?.balance ?? 0) - BigInt(amount)
  // An owner without a balance object fails even for an amount of 0. With 100 held, taking 100
  // leaves 0n and keeps the object, while 101 gives -1n and throws before anything is put.
  if (!held || rest < 0n) {
    const { name } = objects.need('1.2', owner)
    const { symbol } = objects.need('1.3', asset_id)
    throw new Error(`insufficient balance: ${name} has ${held?.balance ?? 0} of ${symbol}, needs ${amount}`)
  }
  objects.put('2.5', { ...held, balance: nodeAmount(rest) })
}

export function balanceOf(objects: Objects, owner: string, asset: string): AccountBalance | undefined {
  return first(objects.all('2.5'), balance => balance.owner === owner && balance.asset_type === asset)
}
