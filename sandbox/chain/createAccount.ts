import type { Authority } from '@chainlib/chain/objects'
import { actAs } from './actAs.ts'
import type { Chain } from './Chain.ts'
import { emptyOptions } from './putAccount.ts'
import { registrar } from './seed.ts'

interface NewAccount {
  readonly name: string
  readonly owner: Authority
  readonly active: Authority
  readonly memo_key: string
  /** Id of an account. Default: the registrar. */
  readonly referrer?: string | undefined
}

/** Puts a new account on the chain, at the registrar's expense. */
export function createAccount(chain: Chain, { memo_key, referrer = registrar, ...account }: NewAccount): void {
  const parents = { registrar, referrer, referrer_percent: 0 }
  actAs(chain, 'zorb-registrar', 'account_create', { ...parents, ...account, options: emptyOptions(memo_key) })
  chain.makeBlock()
}

/** Returns an authority that each of the keys meets alone. */
export function anyOf(...keys: readonly string[]): Authority {
  return { weight_threshold: 1, account_auths: [], key_auths: [...keys].sort().map(key => [key, 1]), address_auths: [] }
}
