import { ChainConfig } from '@chainlib/ChainConfig'
import { nodeAnswer, requireNode } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { chainClock } from '@chainlib/chain/chainClock'
import type { ChainAccount } from '@chainlib/chain/objects'
import { generateKeyFromPassword, signersOf } from '@domain/wallet/keys/accountKeys'

const PAUSE_MS = 2000
const TIMEOUT_MS = 90_000

/**
 * Whether a change of password has taken effect whose answer was lost. Reads the account until it has the new keys, or until
 * no block can include the change any more; undefined if the chain does not answer in time.
 */
export async function hasNewPassword({ id, name }: ChainAccount, password: string): Promise<boolean | undefined> {
  const newKey = generateKeyFromPassword(name, 'active', password).pubKey
  const expiration = chainClock.baseSeconds() + ChainConfig.expire_in_secs
  const giveUpAt = Date.now() + TIMEOUT_MS
  while (Date.now() < giveUpAt) {
    try {
      const { account, headTime } = await readAccount(id)
      if (account && signersOf(account).includes(newKey)) return true
      if (account && chainClock.isExpired(expiration, headTime)) return false
    } catch (error) {
      console.warn('The keys of the account are not known yet', error)
    }
    await new Promise(resolve => setTimeout(resolve, PAUSE_MS))
  }
  return undefined
}

/** Reads an account from the node, not from the cache, and the time of the block that it is from. */
async function readAccount(id: string) {
  const reading = requireNode()
    .db_api()
    .exec('get_objects', [[id, '2.1.0']])
  const [record, head] = await nodeAnswer(reading)
  const notify = true
  if (record) ChainStore._updateObject(record, notify)
  const time = head?.['time']
  return { account: ChainStore.getAccount(id), headTime: typeof time === 'string' ? time : '' }
}
