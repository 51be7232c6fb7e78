import type { ChainAccount, MemoData } from '@chainlib/chain/objects'
import { TransactionHelper } from '@chainlib/chain/transaction/TransactionHelper'
import { Aes } from '@chainlib/ecc'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { keyring } from '@domain/wallet/keys/keyring'
import { bytesToHex } from '@noble/hashes/utils.js'

/** None for the all-zero key, which some accounts carry in its place. */
export function memoKeyOf(account: ChainAccount): string | undefined {
  const { memo_key } = account.options
  return memo_key.includes('1'.repeat(21)) ? undefined : memo_key
}

/** For the memo of a payment. Throws when there is a memo that the payee could not read. */
export function memoKeyFor(payee: ChainAccount, memo: string | undefined): string | undefined {
  const key = memoKeyOf(payee)
  if (memo && !key) throw new UserError(text('transfer.no_memo_key', { name: payee.name }))
  return key
}

/** UTF-8. Throws when the open wallet lacks the sender's memo key. */
export function encodeMemo(
  sender: ChainAccount,
  to: string,
  message: string,
  nonce = TransactionHelper.unique_nonce_uint64(),
): MemoData {
  const from = memoKeyOf(sender)
  const key = from && keyring.find(from)
  if (!from || !key) throw new Error(`Missing private memo key for sender: ${sender.name}`)
  const bytes = Aes.encrypt_with_checksum(key, to, nonce, new TextEncoder().encode(message))
  return { from, to, nonce, message: bytesToHex(bytes) }
}
