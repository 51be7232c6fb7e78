import { ChainValidation } from '@chainlib/chain/ChainValidation'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { ChainAccount, ChainAsset } from '@chainlib/chain/objects'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { isBalance } from '@domain/live/isBalance'

/**
 * Returns an account by id or name; null if there is none. Throws a `UserError` if the chain does not answer, or if the
 * account has another name: keys that are derived from a password and a false name are lost for good.
 */
export async function lookUpAccount(idOrName: string): Promise<ChainAccount | null> {
  const account = await FetchChain('getAccount', idOrName).catch(noAnswer)
  const isNamed = !account || ChainValidation.is_object_id(idOrName) || account.name === idOrName
  if (!isNamed) throw new UserError(text('transfer.other_account', { name: idOrName }))
  return account
}

/** Like `lookUpAccount`, but throws if there is no such account. */
export async function findAccount(idOrName: string): Promise<ChainAccount> {
  const account = await lookUpAccount(idOrName)
  if (!account) throw new UserError(text('transfer.no_such_account', { name: idOrName }))
  return account
}

/** Returns an asset by id or symbol. */
export async function findAsset(idOrSymbol: string): Promise<ChainAsset> {
  const asset = await FetchChain('getAsset', idOrSymbol).catch(noAnswer)
  if (!asset) throw new UserError(text('transfer.no_such_asset', { name: idOrSymbol }))
  return asset
}

/** Returns what the account holds of an asset, in smallest units. */
export async function findBalance({ balances }: ChainAccount, asset: string): Promise<bigint> {
  const id = balances[asset]
  const balance = id ? await FetchChain('getObject', id).catch(noAnswer) : null
  return balance && isBalance(balance) ? toBigInt(balance.balance) : 0n
}

/** Throws a `UserError` for a chain cache that was not filled in time. */
export function noAnswer(cause: unknown): never {
  throw new UserError(text('app.chain_unreachable'), { cause })
}
