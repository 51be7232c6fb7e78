import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { MemoData } from '@chainlib/chain/objects'
import { Aes, type PrivateKey } from '@chainlib/ecc'
import { AccountStore } from '@domain/user/AccountStore'
import { publicKeysOf } from './accountKeys'
import { keyring } from './keyring'
import { PrivateKeyStore } from './PrivateKeyStore'

/**
 * `locked`: the keys to request from `requestUnlock` to read it. `foreign`: between other accounts, show nothing.
 * `unreadable`: show "**".
 */
export type DecodedMemo = { readonly text: string } | { readonly locked: readonly string[] } | 'foreign' | 'unreadable'

/** Decrypts a memo with the key of the sender or the recipient, whichever is open. */
export function decodeMemo(memo: MemoData): DecodedMemo {
  for (const [own, other] of [
    [memo.from, memo.to],
    [memo.to, memo.from],
  ] as const) {
    const key = keyring.find(own)
    if (key) return readMemo(key, other, memo)
  }
  const locked = [memo.from, memo.to].filter(isOfUser)
  return locked.length > 0 ? { locked } : 'foreign'
}

/** Keeps a U+FEFF at the beginning: the payee's system gets it too. */
const utf8 = new TextDecoder('utf-8', { ignoreBOM: true })

export function readMemo(key: PrivateKey, other: string, { nonce, message }: MemoData): DecodedMemo {
  for (const isLegacy of [false, true]) {
    try {
      return { text: utf8.decode(Aes.decrypt_with_checksum(key, other, nonce, message, isLegacy)) }
    } catch {
      // Old wallets used another encryption.
    }
  }
  return 'unreadable'
}

function isOfUser(publicKey: string): boolean {
  if (PrivateKeyStore.hasKey(publicKey)) return true
  const { currentAccount } = AccountStore.getState()
  const account = currentAccount && ChainStore.getAccount(currentAccount)
  return account ? publicKeysOf(account).includes(publicKey) : false
}
