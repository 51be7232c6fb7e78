import type { Chain } from './chain/Chain.ts'
import { anyOf, createAccount } from './chain/createAccount.ts'
import { accountBy } from './chain/lookups.ts'
import { isCheapName, isName } from './chain/names.ts'
import { nameTaken, notAName, premiumName } from './texts.ts'
import { UserError } from './UserError.ts'

export interface NewAccount {
  readonly name: string
  readonly owner_key: string
  readonly active_key: string
  readonly memo_key: string
  readonly referrer?: string | undefined
}

/** Registers an account under a free name that costs little. */
export function registerAccount(chain: Chain, { name, owner_key, active_key, memo_key, referrer }: NewAccount): void {
  if (!isName(name)) throw new UserError(notAName(name))
  if (!isCheapName(name)) throw new UserError(premiumName)
  if (accountBy(chain.objects, name)) throw new UserError(nameTaken(name))
  createAccount(chain, {
    name,
    owner: anyOf(owner_key),
    active: anyOf(active_key),
    memo_key,
    referrer: accountBy(chain.objects, referrer ?? '')?.id,
  })
}
