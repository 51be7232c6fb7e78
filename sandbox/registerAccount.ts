import { actAs } from './chain/actAs.ts'
import type { Chain } from './chain/Chain.ts'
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

const registrar = 'zorb-registrar'

/** Puts a new account on the chain, at the registrar's expense. */
export function registerAccount(chain: Chain, { name, owner_key, active_key, memo_key, referrer }: NewAccount): void {
  if (!isName(name)) throw new UserError(notAName(name))
  if (!isCheapName(name)) throw new UserError(premiumName)
  if (accountBy(chain.objects, name)) throw new UserError(nameTaken(name))
  const payer = chain.objects.need('1.2', accountBy(chain.objects, registrar)?.id ?? '')
  const authority = (key: string) => ({
    weight_threshold: 1,
    account_auths: [],
    key_auths: [[key, 1]],
    address_auths: [],
  })
  actAs(chain, registrar, 'account_create', {
    registrar: payer.id,
    referrer: (referrer && accountBy(chain.objects, referrer)?.id) || payer.id,
    referrer_percent: 0,
    name,
    owner: authority(owner_key),
    active: authority(active_key),
    options: { memo_key, voting_account: '1.2.5', num_witness: 0, num_committee: 0, votes: [], extensions: [] },
  })
  chain.makeBlock()
}
