import { ChainConfig } from '@chainlib/ChainConfig'
import { PrivateKey } from '@chainlib/ecc'
import { BaseStore } from '@core/BaseStore'
import { text } from '@core/i18n/text'
import { AddressIndex } from './AddressIndex'
import { iDB } from './database'
import { keyring } from './keyring'
import { PrivateKeyTcomb } from './records'
import { patchWallet, WalletDb } from './WalletDb'
import { recommendBackup, type WalletTransaction } from './walletDatabase'

interface State {
  /** The stored keys of the open wallet, by public key. */
  readonly keys: ReadonlyMap<string, PrivateKeyTcomb>
}

class Store extends BaseStore<State> {
  constructor() {
    super({ keys: new Map() })
    keyring.records(() => this.getState().keys)
  }

  /** Whether the user has this key, in the wallet or by the login, open or locked. */
  readonly hasKey = (publicKey: string): boolean => this.getState().keys.has(publicKey) || keyring.isOfLogin(publicKey)

  /** All keys of a wallet, in place of those of another. */
  hold(records: readonly PrivateKeyTcomb[]): void {
    this.setState({ keys: new Map() })
    void this.add(records)
  }

  /** What the open wallet's database holds by now. Settles when the addresses of these keys are known too. */
  add(records: readonly PrivateKeyTcomb[]): Promise<void> {
    const added = records.flatMap(readKey).map(key => [key.pubkey, key] as const)
    this.setState({ keys: new Map([...this.getState().keys, ...added]) })
    // Without them only signatures by address fail, and the next start derives them again.
    return AddressIndex.addAll(added.map(([pubkey]) => pubkey)).catch(error =>
      console.error('The addresses of new keys are not known', error),
    )
  }
}

export const PrivateKeyStore = new Store()

/** A damaged record stays in the database and must not take the other keys with it. */
function readKey(record: PrivateKeyTcomb): readonly PrivateKeyTcomb[] {
  try {
    return [PrivateKeyTcomb(record)]
  } catch (error) {
    console.error('A stored key cannot be used', error)
    return []
  }
}

/** Adds those that the wallet does not hold yet. Answers all of them as they are stored, and how many are new. */
export async function storeKeys(
  tx: WalletTransaction,
  records: readonly PrivateKeyTcomb[],
): Promise<{ stored: readonly PrivateKeyTcomb[]; added: number }> {
  // The index takes no key twice: a refused one would end the transaction.
  const store = tx.objectStore('private_keys')
  const known = await Promise.all(records.map(({ pubkey }) => store.index('by_pubkey').get(pubkey)))
  const stored = await Promise.all(
    records.map(async (record, i) => known[i] ?? { ...record, id: await store.add(record) }),
  )
  return { stored, added: known.filter(record => !record).length }
}

export interface ImportEntry {
  /** 64 hex digits. */
  readonly private_plainhex: string
  readonly import_account_names?: readonly string[] | null
  /** Derived when it is missing, which takes time. */
  readonly public_key_string?: string
}

/** Stores keys in the open wallet: all that it does not hold yet, or none. */
export async function importKeys(entries: readonly ImportEntry[]): Promise<{ added: number; known: number }> {
  const { stored, added } = await iDB.during(async change => {
    const records = await sealKeys(entries)
    const result = await change(async tx => {
      const keys = await storeKeys(tx, records)
      await recommendBackup(tx, true)
      return { ...keys, wallet: keys.added > 0 ? await patchWallet(tx, () => ({})) : undefined }
    })
    if (result.wallet) WalletDb.hold(result.wallet)
    return result
  })
  await PrivateKeyStore.add(stored)
  return { added, known: entries.length - added }
}

/** How long the page may stand still, in ms. */
const SLICE = 12

async function sealKeys(entries: readonly ImportEntry[]): Promise<readonly PrivateKeyTcomb[]> {
  const records = new Map<string, PrivateKeyTcomb>()
  let paused = performance.now()
  for (const entry of entries) {
    const record = sealKey(entry)
    records.set(record.pubkey, record)
    if (performance.now() - paused < SLICE) continue
    await new Promise(resolve => setTimeout(resolve))
    paused = performance.now()
  }
  return [...records.values()]
}

function sealKey({ private_plainhex, import_account_names = null, public_key_string }: ImportEntry): PrivateKeyTcomb {
  const key = privateKey(private_plainhex)
  const prefix = ChainConfig.address_prefix
  const pubkey = public_key_string ?? key.toPublicKey().toString()
  if (!pubkey.startsWith(prefix)) throw new Error(text('wallet.public_key_prefix', { prefix }))
  return { import_account_names, encrypted_key: keyring.seal(key.toBuffer()), pubkey }
}

function privateKey(hex: string): PrivateKey {
  try {
    return PrivateKey.fromHex(hex)
  } catch {
    // The cause would quote the key.
    throw new Error(text('wallet.invalid_key'))
  }
}
