import 'fake-indexeddb/auto'
import type { BalanceObject, VestingBalance } from '@chainlib/chain/objects'
import { PrivateKey } from '@chainlib/ecc'
import { Apis } from '@chainlib-ws'
import { openWallet } from '@domain/wallet/openWallet'
import { openKeysOf, unlockWalletWith } from '@testing/testLogin'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { olderBalances } from '../../../sandbox/chain/seed'
import { storedWallet, writeStoredWallet } from '../../../sandbox/wallet/storedWallet'
import type { World } from '../../../sandbox/world'
import { claimVestingBalance, importBalance, type OwnedBalance, vestedAmount } from './claims'
import { TransactionConfirmActions } from './TransactionConfirmActions'
import { TransactionConfirmStore } from './TransactionConfirmStore'

const core = (amount: number | string) => ({ amount, asset_id: '1.3.0' })
const vesting = (amount: number | string, earned: number | string, seconds: number): VestingBalance => ({
  id: '1.13.1',
  owner: '1.2.17',
  balance: core(amount),
  policy: [1, { coin_seconds_earned: earned, vesting_seconds: seconds }],
})

test.each([
  ['a quarter of the time gives a quarter', vesting(1000, 250 * 86_400, 86_400), 250n],
  ['parts of a unit are cut', vesting(1000, 333.7 * 10, 10), 333n],
  ['more than there is cannot vest', vesting(1000, 5000, 1), 1000n],
  ['no digit of a large balance is lost', vesting('9007199254740993', '90071992547409930', 10), 9007199254740993n],
  ['without a vesting time all that has earned is free', vesting(1000, 1000, 0), 1000n],
])('%s', (_, balance, amount) => expect(vestedAmount(balance)).toBe(amount))

let world: World
beforeAll(async () => {
  world = await joinWorld('claims')
  const chainId = Apis.chainId() ?? ''
  const keys = Object.fromEntries(olderBalances.map(({ seed }) => [seed, []]))
  const wishes = { chainId, version: 2, password: 'wallet password', brainKey: 'anchor bottle', keys } as const
  await writeStoredWallet(storedWallet(wishes))
  await openWallet(chainId)
  unlockWalletWith('wallet password')
  await openKeysOf('harbor-7', 'quiet-lantern-19')
})
afterAll(async () => {
  await leaveWorld(world)
})

async function agree(): Promise<void> {
  await vi.waitFor(() => expect(TransactionConfirmStore.getState().slot.phase).toBe('waiting'))
  TransactionConfirmActions.broadcast()
}

/** The operations that the chain has taken in last. */
function lastSent() {
  const sent = world.chain.calls.recorded('broadcast_transaction_with_callback').at(-1)
  return sent?.params.at(-1)
}

test('old balances go to an account in one transaction, signed by the keys that own them', async () => {
  const balances = olderBalances.map(({ id, seed }): OwnedBalance => {
    const balance: BalanceObject = world.chain.objects.need('1.15', id)
    return { ...balance, public_key_string: PrivateKey.fromSeed(seed).toPublicKey().toString() }
  })
  const [first] = balances
  if (!first) throw new Error('The sandbox lacks older balances')
  const claimedBefore = { ...first, vested_balance: core(0) }
  await expect(importBalance('harbor-7', [claimedBefore])).rejects.toThrow('No balances to claim')
  const otherAsset = { ...first, vested_balance: { amount: 1, asset_id: '1.3.113' } }
  await expect(importBalance('harbor-7', [otherAsset])).rejects.toThrow('asset_id missmatch')
  await expect(importBalance('nobody-9', [first])).rejects.toThrow('nobody-9')

  const plain = balances.filter(({ vesting_policy }) => !vesting_policy)
  const task = importBalance('harbor-7', [claimedBefore, ...plain])
  await agree()
  expect(await task).toBe('included')
  expect(lastSent()).toMatchObject({ operations: plain.map(({ id }) => [37, { balance_to_claim: id }]) })
})

test('a vesting balance is paid out; more than is free is refused by the chain, and the call fails', async () => {
  const [balance] = [...world.chain.objects.all('1.13')]
  if (!balance) throw new Error('The sandbox lacks a vesting balance')
  const task = claimVestingBalance(balance.owner, balance)
  await agree()
  expect(await task).toBe('included')
  const greedy = claimVestingBalance(balance.owner, balance, true)
  await agree()
  await vi.waitFor(() => expect(TransactionConfirmStore.getState().slot.phase).toBe('refused'))
  TransactionConfirmActions.close()
  expect(await greedy).toBe('cancelled')
})
