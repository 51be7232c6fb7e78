import { NodeError } from '../ChainNode'
import { ask } from './ask'
import type { ChainCache } from './ChainCache'

type Ids = ReadonlySet<string>

/** The most keys that a node takes in one request. */
export const MAX_KEYS = 100

/** Reads the ids of the accounts that each key may sign for: null for a key that the node refuses, although it reads others. */
export async function readKeyReferences(
  keys: readonly string[],
): Promise<readonly (Ids | null | Promise<Ids | null>)[]> {
  try {
    const accounts = await ask('get_key_references', node => node.db_api().exec('get_key_references', [keys]))
    return keys.map((_, place) => new Set(accounts[place]))
  } catch (error) {
    if (!(error instanceof NodeError) || keys.length === 1) throw error
    // One key that the node cannot read, such as one of another chain, must not hide the accounts of the others.
    const answers = keys.map(async key => (await readKeyReferences([key]))[0] ?? null)
    return answers.map(answer =>
      answer.catch(async refusal => {
        if (!(refusal instanceof NodeError)) throw refusal
        await Promise.any(answers)
        return null
      }),
    )
  }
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
