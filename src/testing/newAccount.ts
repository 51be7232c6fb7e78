import type { Authority } from '@chainlib/chain/objects'
import { generateKeyFromPassword, type Role, soleKey } from '@domain/wallet/keys/accountKeys'
import { actAs } from '../../sandbox/chain/actAs'
import type { Chain } from '../../sandbox/chain/Chain'
import { registrar } from '../../sandbox/chain/seed'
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
  const { owner, active, memo_key } = { ...own, ...change(own) }
  const options = { memo_key, voting_account: '1.2.5', num_witness: 0, num_committee: 0, votes: [], extensions: [] }
  const parents = { registrar, referrer: registrar, referrer_percent: 0 }
  actAs(chain, 'zorb-registrar', 'account_create', { ...parents, name, owner, active, options })
  chain.makeBlock()
  return own
}
