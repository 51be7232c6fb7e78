import { ask } from './ask'
import type { ChainCache } from './ChainCache'

/** Reads the ids of the accounts that a key may sign for. */
export async function readKeyReferences(key: string): Promise<ReadonlySet<string>> {
  const [accounts] = await ask('get_key_references', node => node.db_api().exec('get_key_references', [[key]]))
  return new Set(accounts)
}

/** Reads the ids of the accounts that an account may sign for. */
export async function readAccountReferences(account: string): Promise<ReadonlySet<string>> {
  return new Set(await ask('get_account_references', node => node.db_api().exec('get_account_references', [account])))
}

/** Reads the balance objects that an address may claim, and returns their ids. */
export async function readBalanceObjects(cache: ChainCache, address: string): Promise<ReadonlySet<string>> {
  const answer = ask('get_balance_objects', node => node.db_api().exec('get_balance_objects', [[address]]))
  const balances = await cache.take(answer, balances => balances)
  return new Set(balances.map(balance => balance.id))
}
