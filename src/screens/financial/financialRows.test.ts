import { expect, test } from 'vitest'
import { depositAction, financialRows, transferAction, withdrawAction } from './financialRows'

const balance = '2.5.7'

test.each([
  [{ symbol: 'KVQ', balance }, '/kvq_transfer/2.5.7 0', '/kvq_transfer/2.5.7 1', '/transferAsset/2.5.7'],
  [{ symbol: 'kvq', balance }, 'gateway.no_deposit', '/kvq_transfer/2.5.7 1', '/transferAsset/2.5.7'],
  [{ symbol: 'DRV.ETC', balance }, 'gateway.no_deposit', 'gateway.no_withdrawal', '/transferAsset/2.5.7'],
  [{ symbol: 'KVQ' }, '/kvq_transfer/0 0', 'webapp.wallet.no_balance', 'webapp.wallet.no_balance'],
])('the buttons of %o', (row, ...actions) => {
  expect([depositAction, withdrawAction, transferAction].map(action => Object.values(action(row)).join(' '))).toEqual(
    actions,
  )
})

test('held coins come first, hidden ones not at all, then listed coins that no held symbol contains', () => {
  const ids = ['1.3.1', '1.3.2', '1.3.3']
  const holdings = {
    balances: ids.map((asset, index) => ({ id: `2.5.${index + 1}`, asset, amount: 5n })),
    onOrder: new Map(),
    collateral: new Map(),
    debt: new Map(),
  }
  const symbols = new Map([
    ['1.3.1', 'ZORB.USDT'],
    ['1.3.2', 'ETH'],
    ['1.3.3', 'BTC'],
  ])
  const held = { holdings, hiddenAssets: ['1.3.2'], symbols }
  expect(financialRows(['USDT', 'ZORB.BTC', 'usdt', 'ETH'], held)).toEqual([
    { symbol: 'ZORB.USDT', balance: '2.5.1', isEmpty: false },
    { symbol: 'BTC', balance: '2.5.3', isEmpty: false },
    { symbol: 'ZORB.BTC' },
    { symbol: 'usdt' },
    { symbol: 'ETH' },
  ])
  expect(financialRows(['KVQ'], { ...held, holdings: undefined })).toEqual([{ symbol: 'KVQ' }])
})
