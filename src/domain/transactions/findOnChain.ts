import { chainNode } from '@chainlib/chain/ChainNode'
import { ChainValidation } from '@chainlib/chain/ChainValidation'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { whenKnown } from '@chainlib/chain/cache/FetchChain'
import type { ChainAccount, ChainAsset, ObjectOf } from '@chainlib/chain/objects'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { isBalance } from '@domain/live/isBalance'

/** On a slow line, connecting takes three answers of 2 s each, and an object up to two more. */
const TIMEOUT_MS = 15_000

/**
 * Reads the chain cache until `read` returns something else than undefined. Throws a `UserError` if the chain does not
 * answer, and sooner without a connection: then there is nothing to wait for.
 */
export async function findKnown<T>(read: () => T | undefined): Promise<T> {
  try {
    return await whenKnown(read, chainNode() ? TIMEOUT_MS : undefined)
  } catch (cause) {
    throw new UserError(text('app.chain_unreachable'), { cause })
  }
}

/**
 * Returns an account by id or name; null if there is none. Throws a `UserError` if the account has another name: keys that
 * are derived from a password and a false name are lost for good.
 */
export async function lookUpAccount(idOrName: string): Promise<ChainAccount | null> {
  const account = await findKnown(() => ChainStore.getAccount(idOrName))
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
  const asset = await findKnown(() => ChainStore.getAsset(idOrSymbol))
  if (!asset) throw new UserError(text('transfer.no_such_asset', { name: idOrSymbol }))
  return asset
}

/** Returns any other object by id; null if there is none. */
export function findObject<Id extends string>(id: Id): Promise<ObjectOf<Id> | null> {
  return findKnown(() => ChainStore.getObject(id))
}

/** Returns what the account holds of an asset, in smallest units. */
export async function findBalance({ balances }: ChainAccount, asset: string): Promise<bigint> {
  const id = balances[asset]
  const balance = id ? await findObject(id) : null
  return balance && isBalance(balance) ? toBigInt(balance.balance) : 0n
}
