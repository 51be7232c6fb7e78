import type { Authority } from '@chainlib/chain/objects'
import { generateKeyFromPassword, type Role, soleKey } from '@domain/wallet/keys/accountKeys'
import type { Chain } from '../../sandbox/chain/Chain'
import { createAccount } from '../../sandbox/chain/createAccount'
import { keyOfSeed } from '../../sandbox/chain/signatures'

interface Rights {
  readonly owner: Authority
  readonly active: Authority
  readonly memo_key: string
}

const stranger = keyOfSeed('stranger')

/** For tests: returns an authority that a stranger meets too. */
export function withStranger(authority: Authority): Authority {
  const key_auths = [...authority.key_auths, [stranger, 1] as const]
  return { ...authority, key_auths: key_auths.sort(([one], [other]) => (one < other ? -1 : 1)) }
}

export const ofStranger = soleKey(stranger)

/** For tests: creates an account with the keys of a password, and with what `change` returns. */
export function createWithPassword(
  chain: Chain,
  name: string,
  password: string,
  change: (rights: Rights) => Partial<Rights> = () => ({}),
): Rights {
  const keyOf = (role: Role) => generateKeyFromPassword(name, role, password).pubKey
  const own = { owner: soleKey(keyOf('owner')), active: soleKey(keyOf('active')), memo_key: keyOf('active') }
  createAccount(chain, { name, ...own, ...change(own) })
  return own
}
