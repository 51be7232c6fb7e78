import type { ChainAccount, MemoData } from '@chainlib/chain/objects'
import { serviceMemoPublicKey } from '@core/config'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { encodeMemo, memoKeyOf } from '@domain/transactions/encodeMemo'
import { keyring } from '@domain/wallet/keys/keyring'

/** The services know an account by its memo key: whoever unlocked with another key has no access to them. */
export function holdsMemoKey(account: ChainAccount): boolean {
  const key = memoKeyOf(account)
  return key !== undefined && keyring.find(key) !== undefined
}

/** Only the services can read it, and it proves who has written it. */
export function sealForServices(sender: ChainAccount, message: string): MemoData {
  if (!holdsMemoKey(sender)) throw new UserError(text('app.no_memo_key', { name: sender.name }))
  return encodeMemo(sender, serviceMemoPublicKey, message)
}
