import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { MemoData } from '@chainlib/chain/objects'
import { Aes, type PrivateKey } from '@chainlib/ecc'
import { AccountStore } from '@domain/user/AccountStore'
import { publicKeysOf } from './accountKeys'
import { keyring, type UnlockNeed } from './keyring'
import { PrivateKeyStore } from './PrivateKeyStore'

/**
 * `locked`: what to ask `requestUnlock` for to read it. `foreign`: between other people, draw nothing.
 * `unreadable`: draw "**".
 */
export type DecodedMemo = { readonly text: string } | { readonly locked: UnlockNeed } | 'foreign' | 'unreadable'

/** Each side can read a memo with its own key and the other's public key. */
export function decodeMemo(memo: MemoData): DecodedMemo {
  for (const [own, other] of [
    [memo.from, memo.to],
    [memo.to, memo.from],
  ] as const) {
    const key = keyring.find(own)
    if (key) return read(key, other, memo)
  }
  return whatOpens([memo.from, memo.to])
}

function read(key: PrivateKey, other: string, { nonce, message }: MemoData): DecodedMemo {
  for (const isLegacy of [false, true]) {
    try {
      return { text: new TextDecoder().decode(Aes.decrypt_with_checksum(key, other, nonce, message, isLegacy)) }
    } catch {
      // Old wallets wrote another form.
    }
  }
  return 'unreadable'
}

function whatOpens(keys: readonly string[]): DecodedMemo {
  const { currentAccount: name } = AccountStore.getState()
  const account = name && ChainStore.getAccount(name)
  const ofAccount = account ? publicKeysOf(account) : []
  const isOfAccount = keys.some(key => ofAccount.includes(key) || keyring.isOfLogin(key))
  if (isOfAccount && !keyring.isOpen('account')) return { locked: 'account' }
  const isStored = keys.some(key => PrivateKeyStore.getState().keys.has(key))
  return isStored && !keyring.isOpen('wallet') ? { locked: 'wallet' } : 'foreign'
}
