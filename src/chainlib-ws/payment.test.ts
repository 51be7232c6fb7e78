import { Aes, ChainStore, FetchChain, PrivateKey, TransactionBuilder, TransactionHelper } from '@chainlib'
import { BroadcastError } from '@chainlib/chain/transaction/BroadcastError'
import { addWalletSigners } from '@chainlib/chain/transaction/signers'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { World } from '../../sandbox/world'

const sender = PrivateKey.fromSeed('harbor-7activequiet-lantern-19')
const recipient = PrivateKey.fromSeed('marble-21activesilver-anchor-44')
const wallet = {
  getPubkeys_having_PrivateKey: (keys: readonly string[]) => keys.filter(key => key === String(sender.toPublicKey())),
  getPrivateKey: () => sender,
}

let world: World

beforeEach(async () => {
  world = await joinWorld('test')
})
afterEach(() => leaveWorld(world))

async function payment(amount: number) {
  const [from, to] = await FetchChain('getAccount', ['harbor-7', 'marble-21'])
  if (!from || !to) throw new Error('accounts missing')
  const nonce = TransactionHelper.unique_nonce_uint64()
  const memo = {
    from: from.options.memo_key,
    to: to.options.memo_key,
    nonce,
    message: Aes.encrypt_with_checksum(sender, to.options.memo_key, nonce, 'For the boat'),
  }
  const tr = new TransactionBuilder()
  tr.add_type_operation('transfer', { from: from.id, to: to.id, amount: { amount, asset_id: '1.3.0' }, memo })
  await tr.set_required_fees()
  await addWalletSigners(tr, wallet)
  return { tr, memo }
}

function balanceOf(name: string): number {
  const account = ChainStore.getAccount(name)
  if (!account) throw new Error(`${name} is not known`)
  return Number(ChainStore.getAccountBalance(account, '1.3.0'))
}

test('a payment with a memo is included in a block, and the cached balances change', async () => {
  const { tr, memo } = await payment(100_000)
  const [before, paidFrom] = [balanceOf('marble-21'), balanceOf('harbor-7')]
  const accepted = vi.fn()
  const [included] = await tr.broadcast(accepted)
  expect(accepted).toHaveBeenCalledOnce()
  expect(included).toMatchObject({ id: tr.id(), trx_num: 0 })
  expect(balanceOf('marble-21')).toBe(before + 100_000)
  expect(balanceOf('harbor-7')).toBeLessThan(paidFrom - 100_000)
  await vi.waitFor(() => {
    expect(ChainStore.getAccount('marble-21')?.history?.[0]?.op).toMatchObject([0, { memo: { nonce: memo.nonce } }])
  })
  for (const [reader, partner] of [
    [recipient, memo.from],
    [sender, memo.to],
  ] as const) {
    const text = Aes.decrypt_with_checksum(reader, partner, memo.nonce, memo.message)
    expect(new TextDecoder().decode(text)).toBe('For the boat')
  }
})

test('a node that keeps a payment and calls it refused cannot include it later, whatever time it names', async () => {
  const ahead = 20 * 3_600_000
  world.chain.misdate('/ws/1', ahead)
  world.chain.makeBlock()
  const method = 'broadcast_transaction_with_callback'
  world.chain.calls.disturb({ method, do: 'refuse', text: 'the fee is not enough' })
  const { tr } = await payment(100_000)
  await expect(tr.broadcast()).rejects.toMatchObject({ fate: 'refused' })
  const kept = world.chain.calls.recorded(method)[0]?.params[1]
  world.clock.advance(120_000)
  world.chain.makeBlock()
  expect(() => world.chain.broadcast(kept)).toThrow('expired')
})

test('a refused payment rejects with the message of the node, and changes no balance', async () => {
  const { tr } = await payment(Number.MAX_SAFE_INTEGER)
  const before = balanceOf('marble-21')
  const error: unknown = await tr.broadcast().catch(error => error)
  expect(error).toBeInstanceOf(BroadcastError)
  expect(error).toMatchObject({ fate: 'refused', nodeMessage: expect.stringContaining('balance') })
  world.chain.makeBlock()
  expect(balanceOf('marble-21')).toBe(before)
})
