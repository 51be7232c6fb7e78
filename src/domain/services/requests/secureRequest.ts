import type { ChainAccount, MemoData } from '@chainlib/chain/objects'
import { serviceMemoPublicKey } from '@core/config'
import type { ServicePath } from '@core/http'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { encodeMemo, memoKeyOf } from '@domain/transactions/encodeMemo'
import { type FindKey, keyring } from '@domain/wallet/keys/keyring'
import { type Params, postRequest, type Request } from './direct'

/** Whether the account's memo key is open, which the services know. `find` looks it up in place of the keyring. */
export function holdsMemoKey(account: ChainAccount, find: FindKey = keyring.find): boolean {
  const key = memoKeyOf(account)
  return key !== undefined && find(key) !== undefined
}

/** Encrypts a message that only the services can read, and that proves its sender. */
export function sealForServices(sender: ChainAccount, message: string, find?: FindKey): MemoData {
  if (!holdsMemoKey(sender, find)) throw new UserError(text('app.no_memo_key', { name: sender.name }))
  return encodeMemo(sender, serviceMemoPublicKey, message, find)
}

/** Returns a request whose parameters only the services can read. */
export function secureRequest(
  path: ServicePath,
  params: Params,
  account: ChainAccount,
  token: string | undefined,
  find?: FindKey,
): Request {
  const memo = sealForServices(account, JSON.stringify(params), find)
  return postRequest(
    path,
    { account: account.name, token },
    {
      h: { c: 'p', v: '1.0.0', a: account.name, t: Date.now(), s: token ?? null },
      b: memo.message,
      f: { pk: memo.from, nonce: memo.nonce },
    },
  )
}
