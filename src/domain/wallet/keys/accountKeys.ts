import type { Authority, ChainAccount } from '@chainlib/chain/objects'
import { PrivateKey } from '@chainlib/ecc'

const roles = ['active', 'owner', 'memo'] as const
export type Role = (typeof roles)[number]

/** Works locked. Every account that was registered with a password relies on the seed: three texts, joined as typed. */
export function generateKeyFromPassword(
  account: string,
  role: Role,
  password: string,
): { privKey: PrivateKey; pubKey: string } {
  const privKey = PrivateKey.fromSeed(account + role + password)
  return { privKey, pubKey: privKey.toPublicKey().toString() }
}

/** An account whose authority this is answers to one key alone. */
export function soleKey(publicKey: string): Authority {
  return { weight_threshold: 1, account_auths: [], key_auths: [[publicKey, 1]], address_auths: [] }
}

/** The public keys that may act for the account. */
export const signersOf = ({ active, owner }: ChainAccount) =>
  [...active.key_auths, ...owner.key_auths].map(([key]) => key)

/** Every key that may act for the account or read its memos. */
export function publicKeysOf(account: ChainAccount): readonly string[] {
  return [...signersOf(account), account.options.memo_key]
}

/** The account's keys that a secret stands for, by public key. The secret is its password, or one private key as WIF text. */
export function matchKeys(account: ChainAccount, secret: string): ReadonlyMap<string, PrivateKey> {
  const signers = signersOf(account)
  const single = fromWif(secret)
  const keys = roles.flatMap(role => {
    const { privKey, pubKey } = single ?? generateKeyFromPassword(account.name, role, secret)
    const fits = role === 'memo' ? account.options.memo_key === pubKey : signers.includes(pubKey)
    return fits ? [[pubKey, privKey] as const] : []
  })
  return new Map(keys)
}

function fromWif(text: string): { privKey: PrivateKey; pubKey: string } | undefined {
  try {
    const privKey = PrivateKey.fromWif(text)
    return { privKey, pubKey: privKey.toPublicKey().toString() }
  } catch {
    return undefined
  }
}
