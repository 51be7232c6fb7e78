import type { ChainAccount, MemoData } from '@chainlib/chain/objects'
import { TransactionHelper } from '@chainlib/chain/transaction/TransactionHelper'
import { Aes, PublicKey } from '@chainlib/ecc'
import { serviceMemoPublicKey } from '@core/config'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { type FindKey, keyring } from '@domain/wallet/keys/keyring'
import { isOnPhone, requestUnlock } from '@domain/wallet/keys/unlock'
import { bytesToHex } from '@noble/hashes/utils.js'

/** Returns the account's memo key. Undefined for the all-zero key, which means that there is none. */
export function memoKeyOf(account: ChainAccount): string | undefined {
  const { memo_key } = account.options
  return memo_key.includes('1'.repeat(21)) ? undefined : memo_key
}

/**
 * Returns the key that the memo of a payment is encrypted to. Throws if there is a memo that the payee could not read, or that
 * the services could take for a request of the payer. They get requests as JSON objects, encrypted like memos, which everyone
 * can copy from the chain.
 */
export function memoKeyFor(payee: ChainAccount, memo: string | undefined): string | undefined {
  const key = memoKeyOf(payee)
  if (memo && !key) throw new UserError(text('transfer.no_memo_key', { name: payee.name }))
  if (key && memo?.includes('{') && sharesSecrets(key)) throw new UserError(text('transfer.memo_like_request'))
  return key
}

/**
 * Whether a key makes the same secrets as that of the services: they are equal, or differ only in the sign of y. A test network
 * writes them with another prefix, before the same 50 characters.
 */
function sharesSecrets(key: string): boolean {
  const service = PublicKey.fromPublicKeyString(serviceMemoPublicKey, serviceMemoPublicKey.slice(0, -50))
  return PublicKey.fromPublicKeyString(key)?.Q?.x === service?.Q?.x
}

/** Requests the key that encrypts the memos of an account. Returns false if the user does not unlock it. */
export async function unlockMemoKey(sender: ChainAccount): Promise<boolean> {
  const key = memoKeyOf(sender)
  if (!key || !isOnPhone([key])) throw missingKey(sender)
  return requestUnlock([key])
}

/** Encrypts a memo. Throws if the sender's memo key is not open. `find` looks it up in place of the keyring. */
export function encodeMemo(sender: ChainAccount, to: string, message: string, find: FindKey = keyring.find): MemoData {
  const from = memoKeyOf(sender)
  const key = from && find(from)
  if (!from || !key) throw missingKey(sender)
  const nonce = TransactionHelper.unique_nonce_uint64()
  const bytes = Aes.encrypt_with_checksum(key, to, nonce, new TextEncoder().encode(message))
  return { from, to, nonce, message: bytesToHex(bytes) }
}

function missingKey({ name }: ChainAccount): UserError {
  return new UserError(text('transfer.own_memo_key', { name }))
}
