import type { Answer, ChainAsset } from '@chainlib/chain/objects'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import { isBalance } from '@domain/live/isBalance'
import { useAccount, useAsset, useChainObject } from '@domain/live/useChainObject'
import { fromChainAmount } from '@domain/money/decimal'
import Big from 'big.js'

export interface Available {
  readonly asset: ChainAsset
  /** What the account holds of the asset, in whole units. */
  readonly balance: Big
}

/** Returns undefined until asset and balance are known, `null` if the chain has no such asset. */
export function useAvailable(accountName: string, symbol: string): Answer<Available> {
  const asset = useAsset(symbol)
  const account = useAccount(accountName)
  // An account that the chain does not have holds nothing.
  const id = account === null ? null : account && asset && (account.balances[asset.id] ?? null)
  const balance = useChainObject(id)
  if (asset === null) return null
  if (!asset || balance === undefined) return undefined
  const units = balance && isBalance(balance) ? toBigInt(balance.balance) : 0n
  return { asset, balance: new Big(fromChainAmount(units, asset.precision)) }
}
