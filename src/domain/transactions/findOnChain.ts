import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import type { ChainAccount, ChainAsset } from '@chainlib/chain/objects'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'

/** By id or name; null when there is no such account. Throws, with a text for the user, when the chain does not answer. */
export function lookUpAccount(idOrName: string): Promise<ChainAccount | null> {
  return FetchChain('getAccount', idOrName).catch(noAnswer)
}

/** The same, but it throws as well when there is no such account. */
export async function findAccount(idOrName: string): Promise<ChainAccount> {
  const account = await lookUpAccount(idOrName)
  if (!account) throw new UserError(text('transfer.no_such_account', { name: idOrName }))
  return account
}

/** By id or symbol. */
export async function findAsset(idOrSymbol: string): Promise<ChainAsset> {
  const asset = await FetchChain('getAsset', idOrSymbol).catch(noAnswer)
  if (!asset) throw new UserError(text('transfer.no_such_asset', { name: idOrSymbol }))
  return asset
}

function noAnswer(cause: unknown): never {
  throw new UserError(text('app.chain_unreachable'), { cause })
}
