import 'fake-indexeddb/auto'
import { storage } from '@core/storage'
import { findAsset } from '@domain/transactions/findOnChain'
import { tapped } from '@domain/transactions/operations'
import { TransactionConfirmActions } from '@domain/transactions/TransactionConfirmActions'
import { TransactionConfirmStore } from '@domain/transactions/TransactionConfirmStore'
import { AccountActions } from '@domain/user/AccountActions'
import { WalletUnlockActions } from '@domain/wallet/keys/unlock'
import { memoryStorage } from '@testing/memoryStorage'
import { openKeysOf } from '@testing/testLogin'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { addressOf } from '../../../sandbox/desk/addresses'
import { localFetch } from '../../../sandbox/localFetch'
import { Phone } from '../../../sandbox/services/testPhone'
import type { World } from '../../../sandbox/world'
import { withdrawCoin } from './withdrawCoin'

const address = addressOf('BTC', 'a friend')

let world: World
beforeEach(async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  world = await joinWorld('withdrawing')
  vi.stubGlobal('fetch', localFetch(world))
  await openKeysOf('harbor-7', 'quiet-lantern-19')
  const phone = new Phone(world, 'harbor-7')
  phone.logIn()
  AccountActions.setCurrentAccount('harbor-7')
  AccountActions.setToken(phone.token)
})
afterEach(async () => {
  WalletUnlockActions.lock()
  TransactionConfirmActions.close()
  await leaveWorld(world)
})

/** As the code step does: the services remember the memos that they return. */
const verify = vi.fn(async (text: string): Promise<string | undefined> => {
  const memo = `03|${text}`
  world.services.office.withdrawalMemos.push({ account: 'harbor-7', memo })
  return memo
})

/** That of the gateway for BTC. */
const shownFee = { gateFee: 0.0005, gateFeeType: 2 }

const phase = () => TransactionConfirmStore.getState().slot.phase

async function withdraw(amount: bigint, askMemo: (text: string) => Promise<string | undefined> = verify) {
  verify.mockClear()
  const asset = await findAsset('ZORB.BTC')
  const end = withdrawCoin({ account: 'harbor-7', asset, address, amount, shownFee }, askMemo, tapped()).then(
    ({ outcome, result }) => result ?? outcome,
    error => error.message,
  )
  await Promise.race([end, vi.waitUntil(() => phase() === 'waiting')])
  if (phase() === 'waiting') TransactionConfirmActions.broadcast()
  return end
}

const sent = (amount: string, target: string) => `${amount} ZORB.BTC 的提现已提交，网关扣除手续费后转到 ${target}`

test('a new address takes a code, a known one none, and both payments can be assigned', async () => {
  expect(await withdraw(1_234_567n)).toBe(sent('0.01234567', address))
  expect(verify).toHaveBeenCalledWith(`BTC|${address}`)
  expect(await withdraw(1_000_000n)).toBe(sent('0.01', address))
  expect(verify).not.toHaveBeenCalled()
  expect(world.desk.payouts).toMatchObject([
    { coin: 'BTC', address, amount: '0.01234567' },
    { coin: 'BTC', address, amount: '0.01' },
  ])
  expect(world.desk.unassigned).toEqual([])
})

test('the result names the address that the services have put into the memo', async () => {
  const other = addressOf('BTC', 'another friend')
  expect(await withdraw(1_000_000n, async () => verify(`BTC|${other}`))).toBe(sent('0.01', other))
})

const reply = (path: string, body: object) => () => world.disturbances.add({ path, do: 'answer', body })

test.each<[what: string, prepare: () => void, askMemo: typeof verify | undefined, end: string]>([
  ['the user goes back', () => {}, vi.fn(async () => undefined), 'cancelled'],
  ['the code brings no memo', () => {}, vi.fn(async () => ''), '服务器的答复无法识别，请稍后重试。'],
  [
    'the services refuse to say whether the address is known',
    reply('valAddressUse', { code: '0' }),
    undefined,
    'cancelled',
  ],
  [
    'their answer is neither yes nor no',
    reply('valAddressUse', { code: '1', data: null }),
    undefined,
    '服务器的答复无法识别，请稍后重试。',
  ],
  [
    'the account may not withdraw',
    reply('isWithdraw', { code: '1', data: false }),
    undefined,
    '该账户暂时无法提现此币种',
  ],
  ['the services refuse the permission', reply('isWithdraw', { code: '0', data: true }), undefined, 'cancelled'],
  [
    'the network fails',
    () => world.disturbances.add({ path: 'isWithdraw', do: 'cut' }),
    undefined,
    '无法连接到服务器，请检查网络后重试。',
  ],
])('nothing is sent when %s', async (_, prepare, askMemo, end) => {
  prepare()
  expect(await withdraw(1_000_000n, askMemo)).toBe(end)
  expect(world.chain.calls.recorded('broadcast_transaction_with_callback')).toEqual([])
})

const terms = (terms: object) => ({ code: '1', data: [{ coinType: 'zorb.btc', tradePairId: 13, ...terms }] })

test.each([
  ['pays out no such coin now', terms({ openWithdraw: 0 }), '无法提现'],
  ['has raised its minimum', terms({ withdrawMinAmount: 0.5 }), '最小数量为 0.5'],
  ['has raised its fee', terms({ gateFee: 0.0015, gateFeeType: 2 }), '手续费现为 0.0015 BTC。'],
  ['does not say its terms', { code: '0' }, '服务拒绝了此请求，请稍后重试。'],
])('no withdrawal is sent if the gateway %s, and the next one takes no code', async (_, answer, reason) => {
  const end = withdraw(1_000_000n, async text => {
    reply('wallet/asset', answer)()
    return verify(text)
  })
  await vi.waitFor(() => expect(TransactionConfirmStore.getState().slot).toMatchObject({ phase: 'refused', reason }))
  TransactionConfirmActions.close()
  expect(await end).toBe('cancelled')
  expect(await withdraw(1_000_000n)).toBe(reason)
  expect(verify).not.toHaveBeenCalled()
  expect(world.chain.calls.recorded('broadcast_transaction_with_callback')).toEqual([])
})

test('a withdrawal asks again if another page has paid while the user typed the code', async () => {
  void withdraw(1_000_000n, async text => {
    storage.set('latestPayment', Math.random())
    return verify(text)
  })
  await vi.waitFor(() => expect(phase()).toBe('refused'))
  expect(world.chain.calls.recorded('broadcast_transaction_with_callback')).toEqual([])
})

test('no withdrawal is sent if the account may not withdraw any more', async () => {
  const asset = await findAsset('ZORB.BTC')
  void withdrawCoin({ account: 'harbor-7', asset, address, amount: 1_000_000n, shownFee }, verify, tapped())
  await vi.waitUntil(() => phase() === 'waiting')
  reply('isWithdraw', { code: '1', data: false })()
  TransactionConfirmActions.broadcast()
  const reason = '该账户暂时无法提现此币种'
  await vi.waitFor(() => expect(TransactionConfirmStore.getState().slot).toMatchObject({ phase: 'refused', reason }))
})

test('an account whose whole balance would be paid out is told of the fee before it takes a code', async () => {
  const asset = await findAsset('ZORB.USDT')
  const shownFee = { gateFee: null, gateFeeType: null }
  const all = { account: 'brook-8', asset, address, amount: 80_000_000n, shownFee }
  verify.mockClear()
  await expect(withdrawCoin(all, verify, tapped())).rejects.toThrow(/^余额不足以支付手续费 \(0\.\d+ USDT\)$/)
  expect(verify).not.toHaveBeenCalled()
})

test('after the user has left, no payment is asked about', async () => {
  const page = new AbortController()
  const leave = async (text: string) => {
    page.abort()
    return verify(text)
  }
  const asset = await findAsset('ZORB.BTC')
  const order = { account: 'harbor-7', asset, address, amount: 1_000_000n, shownFee }
  expect(await withdrawCoin(order, leave, tapped(page.signal))).toEqual({ outcome: 'cancelled' })
  expect(phase()).toBe('empty')
})
