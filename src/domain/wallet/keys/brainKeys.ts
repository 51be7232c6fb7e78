import { ANSWER_MS } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { FetchChain } from '@chainlib/chain/cache/FetchChain'
import { key, type PrivateKey } from '@chainlib/ecc'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { iDB } from '../storage/database'
import type { PrivateKeyTcomb, WalletTcomb } from '../storage/records'
import { patchWallet, WalletDb } from '../WalletDb'
import { keyring } from './keyring'
import { PrivateKeyStore, storeKeys } from './PrivateKeyStore'
import { brainKeyText } from './passwordScheme'

// A sequence of keys is derived from the brain key. Wallets that are restored from it depend on their order.

export interface SequenceKey {
  readonly private_key: PrivateKey
  readonly sequence: number
}

interface NamedKey extends SequenceKey {
  readonly pubkey: string
}

/** Caches public keys, which are slow to derive, by the brain key's own public key and the index in the sequence. */
const derived = new Map<string, string>()

function sequenceKeys(wallet: WalletTcomb, from: number, count: number): readonly NamedKey[] {
  if (!wallet.encrypted_brainkey) throw new UserError(text('wallet.missing_brainkey'))
  const brainKey = brainKeyText(keyring.unseal(wallet.encrypted_brainkey))
  return Array.from({ length: count }, (_, i) => {
    const sequence = from + i
    const private_key = key.get_brainPrivateKey(brainKey, sequence)
    const cacheKey = `${wallet.brainkey_pubkey} ${sequence}`
    const pubkey = derived.get(cacheKey) ?? private_key.toPublicKey().toString()
    derived.set(cacheKey, pubkey)
    return { private_key, sequence, pubkey }
  })
}

function seal({ private_key, sequence, pubkey }: NamedKey): PrivateKeyTcomb {
  const encrypted_key = keyring.seal(private_key.toBuffer())
  return { import_account_names: null, encrypted_key, pubkey, brainkey_sequence: sequence }
}

/**
 * How many keys ahead of the sequence are checked for accounts. There are some if the wallet was restored from its brain key or
 * is also on another phone. The number grows with each check, so that the first ones after an unlock are fast.
 */
let width = 0
const widen = () => {
  width = Math.min(10, width + 1)
}

/** Whether an account uses the key. False until the chain has answered. */
const isUsed = ({ pubkey }: NamedKey) => (ChainStore.getAccountRefsOfKey(pubkey)?.size ?? 0) > 0

/** Stores the used keys ahead, moves the sequence past them and takes the next ones: all of it or nothing. */
function advance(look: number, count: number): Promise<readonly NamedKey[]> {
  return iDB.during(async change => {
    const { taken, stored, wallet } = await change(async tx => {
      let used: readonly NamedKey[] = []
      let taken: readonly NamedKey[] = []
      const wallet = await patchWallet(tx, record => {
        used = sequenceKeys(record, record.brainkey_sequence, look).filter(isUsed)
        const next = (used.at(-1)?.sequence ?? record.brainkey_sequence - 1) + 1
        taken = sequenceKeys(record, next, count)
        return { brainkey_sequence: next + count }
      })
      const { stored } = await storeKeys(tx, [...used, ...taken].map(seal))
      return { taken, stored, wallet }
    })
    WalletDb.set(wallet)
    void PrivateKeyStore.addStored(stored)
    return taken
  })
}

/** Returns the next keys of the open wallet's brain key. They are stored by then, and are returned only once. */
export async function takeNextKeys(count: number): Promise<readonly SequenceKey[]> {
  widen()
  return advance(await passUsed(Math.max(width, count)), count)
}

/** Largest number of used keys ahead of the sequence that is plausible. */
const MAX_USED = 100

/**
 * Returns how many keys ahead of the sequence to look at, so that the last `unused` of them belong to no account. Throws a
 * `UserError` if that takes too many: the node may call every key used, and nothing must be stored then.
 */
async function passUsed(unused: number): Promise<number> {
  const { wallet } = WalletDb.getState()
  if (!wallet) throw new UserError(text('wallet.missing'))
  for (let passed = 0; passed < MAX_USED; passed += unused) {
    const keys = sequenceKeys(wallet, wallet.brainkey_sequence + passed, unused).map(({ pubkey }) => pubkey)
    const accounts = await FetchChain('getAccountRefsOfKey', keys, ANSWER_MS).catch(() => [])
    if (!accounts.some(ids => ids && ids.size > 0)) return passed + unused
  }
  throw new UserError(text('wallet.keys_in_use', { count: MAX_USED }))
}

let seen: typeof ChainStore.account_ids_by_key | undefined
let isLooking = false

/** Finds and stores the keys of accounts that were created elsewhere. To be called after each change of the chain cache. */
export async function lookAhead(): Promise<void> {
  const { wallet } = WalletDb.getState()
  const references = ChainStore.account_ids_by_key
  if (isLooking || references === seen || !wallet?.encrypted_brainkey || !keyring.isOpen('wallet')) return
  seen = references
  widen()
  if (!sequenceKeys(wallet, wallet.brainkey_sequence, width).some(isUsed)) return
  isLooking = true
  try {
    await advance(await passUsed(width), 0)
  } finally {
    isLooking = false
  }
}
