import { registrar } from '../sandbox/chain/seed.ts'

/** For `chain.act`: creates an account in which each of these keys can do everything alone. */
export function newAccount(name: string, publicKeys: readonly string[]) {
  const key_auths = [...publicKeys].sort().map(key => [key, 1])
  const authority = { weight_threshold: 1, account_auths: [], key_auths, address_auths: [] }
  const votes = { voting_account: '1.2.5', num_witness: 0, num_committee: 0, votes: [] }
  const options = { memo_key: publicKeys[0], ...votes, extensions: [] }
  const parents = { registrar, referrer: registrar, referrer_percent: 0 }
  const fields = { ...parents, name, owner: authority, active: authority, options }
  return { as: 'zorb-registrar', operation: 'account_create', fields }
}
