import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { reuse } from '@chainlib/chain/cache/reuse'
import { BaseStore } from '@core/BaseStore'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import { onWalletOpened } from '@domain/wallet/openWallet'
import { iDB, type SavedProperty, savedProperty } from '@domain/wallet/storage/database'
import { PASSWORD_KEY } from '@domain/wallet/storage/records'

interface State {
  /** Ids of the accounts that name a key of the open wallet. */
  readonly account_refs: ReadonlySet<string>
  /** Whether the chain has answered for every key. */
  readonly isComplete: boolean
}

const unknown: State = { account_refs: new Set(), isComplete: false }

/** Keys that no account uses. Later starts do not look them up, because a wallet may hold very many. */
interface Unused {
  readonly chainId: string | undefined
  readonly saved: SavedProperty<readonly string[]>
  readonly keys: ReadonlySet<string>
}

class Store extends BaseStore<State> {
  /** Undefined until the wallet is open. */
  #unused: Unused | undefined
  #seen: readonly unknown[] = []

  constructor() {
    super(unknown)
    onWalletOpened(() => this.loadDbData())
    ChainStore.subscribe(() => this.#check())
    PrivateKeyStore.listen(() => this.#check())
  }

  async loadDbData(): Promise<void> {
    this.#unused = undefined
    this.setState(unknown)
    const saved = savedProperty<readonly string[]>('no_account_refs', [])
    const chainId = iDB.chain_id
    this.#unused = { chainId, saved, keys: new Set(await saved.read()) }
    this.#seen = []
    this.#check()
  }

  /** Asks the node again about keys whose answer is known: accounts may have got them since. */
  lookUpAgain(publicKeys: readonly string[]): void {
    for (const key of publicKeys) ChainStore.forgetAccountRefsOfKey(key)
    if (!this.#unused) return
    const again = new Set(publicKeys)
    this.#keepUnused(this.#unused, new Set([...this.#unused.keys].filter(key => !again.has(key))))
    this.#seen = []
    this.#check()
  }

  /** The same for all keys that had no account. Not for starts: a wallet may hold very many. */
  lookUpUnused(): void {
    const known = ChainStore.account_ids_by_key
    const isUnused = (key: string) => this.#unused?.keys.has(key) || known.get(key)?.size === 0
    this.lookUpAgain([...PrivateKeyStore.getState().keys.keys()].filter(isUnused))
  }

  #check(): void {
    const { keys } = PrivateKeyStore.getState()
    const current = [ChainStore.account_ids_by_key, keys]
    if (!this.#unused || this.#unused.chainId !== iDB.chain_id) return
    if (current.every((map, i) => map === this.#seen[i])) return
    this.#seen = current

    const unused = this.#unused.keys
    const found = new Set<string>()
    const nowUnused = new Set(unused)
    let isComplete = true
    for (const [pubkey, { brainkey_sequence, label }] of keys) {
      // An account may still get the next key of the brain key, or that of its new password.
      const isNew = typeof brainkey_sequence === 'number' || label === PASSWORD_KEY
      if (!isNew && unused.has(pubkey)) continue
      const accounts = ChainStore.getAccountRefsOfKey(pubkey)
      if (accounts === undefined) isComplete = false
      for (const id of accounts ?? []) found.add(id)
      if (accounts?.size === 0 && !isNew) nowUnused.add(pubkey)
    }
    const held = this.getState()
    const next = reuse(held, { account_refs: found, isComplete })
    if (next !== held) this.setState(next)
    this.#keepUnused(this.#unused, nowUnused)
  }

  #keepUnused(before: Unused, keys: ReadonlySet<string>): void {
    if (keys.size === before.keys.size) return
    this.#unused = { ...before, keys }
    before.saved.write([...keys])
  }
}

/** Accounts on the chain that name a key of the open wallet. */
export const AccountRefsStore = new Store()
