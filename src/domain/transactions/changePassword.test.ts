import { ChainConfig } from '@chainlib/ChainConfig'
import type { ChainAccount } from '@chainlib/chain/objects'
import { matchKeys } from '@domain/wallet/keys/accountKeys'
import { expect, test } from 'vitest'
import { keyOfSeed } from '../../../sandbox/chain/signatures'
import { changePassword } from './changePassword'

ChainConfig.setPrefix('BTS')

test('a new password gives each role its key, joined from the texts as typed, and keeps the other options', () => {
  const options = { memo_key: 'old', voting_account: '1.2.5', num_witness: 0, num_committee: 0, votes: ['1:2'] }
  const account = { id: '1.2.7', name: 'alice', options } as unknown as ChainAccount
  const password = ' two  Spaces '
  const authority = (role: string) => ({
    weight_threshold: 1,
    account_auths: [],
    key_auths: [[keyOfSeed(`alice${role}${password}`), 1]],
    address_auths: [],
  })
  const update = changePassword(account, password)
  expect(update).toEqual({
    account: '1.2.7',
    fee: { amount: 0, asset_id: '1.3.4354' },
    owner: authority('owner'),
    active: authority('active'),
    new_options: { ...options, memo_key: keyOfSeed(`alicememo${password}`), extensions: [] },
  })
  const changed = { ...account, ...update, options: update.new_options } as unknown as ChainAccount
  expect(matchKeys(changed, password).size).toBe(3)
})
