import type { FundAccount } from '@domain/products/useFundAccounts'
import { expect, test } from 'vitest'
import { minimumOf, payableAssets } from './fundProduct'

const account = (free: number, first: number | null, second: number, frozen = 0): FundAccount => ({
  id: 1,
  btsAccount: 'harbor-7',
  assetSymbol: 'ZORB.ZTK',
  balance: free,
  lockAccountSymbol: 'ZORB.ZTK1',
  lockAccountBalance: first,
  lockAccountFreezeBalance: frozen,
  lock2AccountSymbol: 'ZORB.ZTK2',
  lock2AccountBalance: second,
  lock2AccountFreezeBalance: 0,
})
const product = { id: 1, minShare: 1000, assetName: 'ZORB.ZTK', earnValue: 0.1 }

test.each([
  ['01', account(0, 50, 50), ['ZORB.ZTK']],
  ['02', account(1, 2, 3), ['ZORB.ZTK', 'ZORB.ZTK1', 'ZORB.ZTK2']],
  ['03', account(0, 0, 3), ['ZORB.ZTK2']],
  ['02', account(0, 0, 0), []],
  ['02', account(-1, null, -3), ['ZORB.ZTK1']],
  ['02', undefined, []],
])('a product of settle type %s can be paid with what the account holds', (settleType, holder, assets) => {
  expect(payableAssets({ ...product, settleType }, holder)).toEqual(assets)
})

test.each([
  [account(1, 2, 3), 'ZORB.ZTK', 1000, 'ZORB.ZTK'],
  [account(1, 2, 3), undefined, 1000, 'ZORB.ZTK'],
  [account(1, 2, 3), 'ZORB.ZTK1', 10000, 'ZORB.ZTK1'],
  [account(1, 2, 3), 'ZORB.ZTK2', 10000, 'ZORB.ZTK2'],
  [account(1, 0, 3, 5), 'ZORB.ZTK2', 10000, 'ZORB.ZTK2'],
  [account(1, 0, 3), 'ZORB.ZTK2', 10000, 'ZORB.ZTK1'],
])('the minimum has the name under which the user knows the asset', (holder, symbol, amount, asset) => {
  expect(minimumOf({ ...product, settleType: '02' }, holder, symbol)).toEqual({ amount, asset })
})
