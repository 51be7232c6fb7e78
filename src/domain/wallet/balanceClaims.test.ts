import 'fake-indexeddb/auto'
import { type ChainNode, setChainNode } from '@chainlib/chain/ChainNode'
import { expect, test, vi } from 'vitest'
import { BalanceClaimActiveStore } from './balanceClaims'
import { openWallet } from './openWallet'

vi.mock('./keys/AddressIndex', () => ({
  AddressIndex: { addAll: async () => {} },
  addressesOf: async (pubkeys: readonly string[]) => pubkeys.map(pubkey => [`${pubkey}-1`, `${pubkey}-2`]),
}))

const balances = [
  { id: '1.15.1', owner: 'old-1', vesting_policy: {} },
  { id: '1.15.2', owner: 'old-2' },
]
const exec = vi.fn(async (method: string, [list]: readonly (readonly string[])[]) =>
  method === 'get_balance_objects'
    ? balances.filter(({ owner }) => list?.includes(owner))
    : list?.map(id => ({ amount: id === '1.15.1' ? 5 : 7, asset_id: '1.3.0' })),
)
setChainNode({ db_api: () => ({ exec }) } as unknown as ChainNode)

test('old balances are found by the keys, and an address without one is asked about once', async () => {
  await openWallet('c'.repeat(64))
  const slow = BalanceClaimActiveStore.setPubkeys(['new', 'old'])
  await Promise.all([slow, BalanceClaimActiveStore.setPubkeys(['old'])])
  expect(BalanceClaimActiveStore.getState().balances).toEqual([
    { ...balances[0], vested_balance: { amount: 5, asset_id: '1.3.0' } },
    balances[1],
  ])
  exec.mockClear()
  await BalanceClaimActiveStore.setPubkeys(['new'])
  expect(exec).not.toHaveBeenCalled()
  expect(BalanceClaimActiveStore.getState().balances).toEqual([])
})

test('a failed search is repeated for the same keys', async () => {
  exec.mockRejectedValueOnce(new Error('The connection is lost'))
  await expect(BalanceClaimActiveStore.setPubkeys(['old'])).rejects.toThrow('lost')
  await BalanceClaimActiveStore.setPubkeys(['old'])
  expect(BalanceClaimActiveStore.getState().balances).toHaveLength(2)
})
