import { ChainConfig } from './ChainConfig'
import { key, PrivateKey } from './ecc'

interface KeyPair {
  readonly priv: PrivateKey
  readonly pub: string
}

type Entry = boolean | string | string[] | KeyPair

interface Credentials {
  readonly accountName: string
  readonly password: string
  /** The `key_auths` of the account by role: each entry begins with a public key. */
  readonly auths: Readonly<Record<string, readonly (readonly [key: string, ...rest: unknown[]])[]>>
}

interface Signable {
  add_signer(private_key: PrivateKey, public_key: string): void
}

const isKeyPair = (entry: Entry | undefined): entry is KeyPair => typeof entry === 'object' && 'priv' in entry

/** Signs for an account with keys that are derived from its name, the role and the password. */
export class AccountLogin {
  readonly subs: (() => void)[] = []
  /** `loggedIn`, `roles`, `name` and the key pair of each role that matched. */
  readonly #state = new Map<string, Entry>([
    ['loggedIn', false],
    ['roles', ['active', 'owner', 'memo']],
  ])

  /** Returns '' for an entry that is missing, false or empty. */
  get(entry: string): Entry {
    return this.#state.get(entry) || ''
  }

  set(entry: string, value: Entry): this {
    this.#state.set(entry, value)
    return this
  }

  addSubscription(callback: () => void): void {
    this.subs.push(callback)
  }

  setRoles(roles: string[]): void {
    this.set('roles', roles)
  }

  generateKeys(
    accountName: string,
    password: string,
    roles = this.#roles(),
    prefix = ChainConfig.address_prefix,
  ): { privKeys: Record<string, PrivateKey>; pubKeys: Record<string, string> } {
    if (!accountName || !password) throw new Error('Account name or password required')
    if (password.length < 12) throw new Error('Password must have at least 12 characters')
    const keys = roles.map(role => {
      const priv = PrivateKey.fromSeed(key.normalize_brainKey(accountName + role + password))
      return { role, priv, pub: priv.toPublicKey().toPublicKeyString(prefix) }
    })
    return {
      privKeys: Object.fromEntries(keys.map(({ role, priv }) => [role, priv])),
      pubKeys: Object.fromEntries(keys.map(({ role, pub }) => [role, pub])),
    }
  }

  /** Derives the keys and returns whether any belongs to the account. Removes the keys of an earlier check first. */
  checkKeys({ accountName, password, auths }: Credentials): boolean {
    this.#forget()
    if (!accountName || !password || !auths) throw new Error('checkKeys: Missing inputs')
    for (const [role, entries] of Object.entries(auths)) {
      const { privKeys, pubKeys } = this.generateKeys(accountName, password, [role])
      const priv = privKeys[role]
      const pub = pubKeys[role]
      if (priv && pub && entries.some(([held]) => held === pub)) {
        this.set(role, { priv, pub }).set('name', accountName).set('loggedIn', true)
      }
    }
    return this.get('loggedIn') === true
  }

  signTransaction(tr: Signable): void {
    const pairs = this.#roles()
      .map(role => this.#state.get(role))
      .filter(isKeyPair)
    if (pairs.length === 0) throw new Error('You do not have any private keys to sign this transaction')
    for (const { priv, pub } of pairs) {
      console.info('adding signer:', pub)
      tr.add_signer(priv, pub)
    }
  }

  #roles(): string[] {
    const roles = this.#state.get('roles')
    return Array.isArray(roles) ? roles : []
  }

  #forget(): void {
    for (const [entry, value] of this.#state) if (isKeyPair(value)) this.#state.delete(entry)
    this.#state.delete('name')
    this.set('loggedIn', false)
  }
}

export const Login = new AccountLogin()
