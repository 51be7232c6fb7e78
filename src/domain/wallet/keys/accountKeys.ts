import type { Authority, ChainAccount } from '@chainlib/chain/objects'
import { PrivateKey } from '@chainlib/ecc'

const roles = ['active', 'owner', 'memo'] as const
export type Role = (typeof roles)[number]

interface AccountKey {
  readonly privKey: PrivateKey
  readonly pubKey: string
}

/** Returns the key of a role. Accounts that were registered with a password depend on this seed: three texts, joined as typed. */
export function generateKeyFromPassword(account: string, role: Role, password: string): AccountKey {
  const privKey = PrivateKey.fromSeed(account + role + password)
  return { privKey, pubKey: privKey.toPublicKey().toString() }
}

/** Returns the keys of all roles. */
export function keysOfPassword(account: string, password: string): readonly AccountKey[] {
  return roles.map(role => generateKeyFromPassword(account, role, password))
}

/** Returns an authority that one key meets alone. */
export function soleKey(publicKey: string): Authority {
  return { weight_threshold: 1, account_auths: [], key_auths: [[publicKey, 1]], address_auths: [] }
}

/** Returns the public keys that may act for the account. */
export const signersOf = ({ active, owner }: ChainAccount) =>
  [...active.key_auths, ...owner.key_auths].map(([key]) => key)

/** Returns every public key that may act for the account or read its memos. */
export function publicKeysOf(account: ChainAccount): readonly string[] {
  return [...signersOf(account), account.options.memo_key]
}

/**
 * Returns the account's keys that a secret opens, by public key. The secret is its password, or a private key as WIF text. It can be
 * both: some users choose such a text as their password.
 */
export function matchKeys(account: ChainAccount, secret: string): ReadonlyMap<string, PrivateKey> {
  const signers = signersOf(account)
  const keys = roles.flatMap(role => {
    const { privKey, pubKey } = generateKeyFromPassword(account.name, role, secret)
    const fits = role === 'memo' ? account.options.memo_key === pubKey : signers.includes(pubKey)
    return fits ? [[pubKey, privKey] as const] : []
  })
  // Copies of a key often end with a blank.
  const single = fromWif(secret.trim())
  if (single && publicKeysOf(account).includes(single.pubKey)) keys.push([single.pubKey, single.privKey])
  return new Map(keys)
}

function fromWif(text: string): AccountKey | undefined {
  try {
    const privKey = PrivateKey.fromWif(text)
    return { privKey, pubKey: privKey.toPublicKey().toString() }
  } catch {
    return undefined
  }
}
