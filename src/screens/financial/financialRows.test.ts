import { expect, test } from 'vitest'
import { depositWay, transferWay, unheldCoins, withdrawWay } from './financialRows'

const balance = '2.5.7'

test.each([
  [{ symbol: 'KVQ', balance }, '/kvq_transfer/2.5.7 0', '/kvq_transfer/2.5.7 1', '/transferAsset/2.5.7'],
  [{ symbol: 'kvq', balance }, 'gateway.no_deposit', '/kvq_transfer/2.5.7 1', '/transferAsset/2.5.7'],
  [{ symbol: 'DRV.ETC', balance }, 'gateway.no_deposit', 'gateway.no_withdrawal', '/transferAsset/2.5.7'],
  [{ symbol: 'KVQ' }, '/kvq_transfer/0 0', 'webapp.wallet.no_balance', 'webapp.wallet.no_balance'],
])('the buttons of %o', (row, ...ways) => {
  expect([depositWay, withdrawWay, transferWay].map(way => Object.values(way(row)).join(' '))).toEqual(ways)
})

test('a listed coin is left out if a held symbol contains it, not the other way round', () => {
  expect(unheldCoins(['USDT', 'ZORB.BTC', 'usdt'], ['ZORB.USDT', 'BTC'])).toEqual(['ZORB.BTC', 'usdt'])
})
