import type { ExchangeMarketEntry } from '@domain/services/ZorbDexMethod'
import { expect, test } from 'vitest'
import { type MarketOrder, nextOrder, sortMarkets } from './sortMarkets'

const market = (leftCoin: string): ExchangeMarketEntry => ({
  leftCoin,
  rightCoin: 'ZORB.USDT',
  status: '01',
  baseCoinLogo: '',
  quoteCoinLogo: '',
})
const markets = ['ZORB.ETH', 'ZORB.BTC', 'BTS'].map(market)
const byName: MarketOrder = { column: 'name', desc: false }

test.each([
  [byName, '', ['BTS', 'ZORB.BTC', 'ZORB.ETH']],
  [nextOrder(byName, 'change'), '', ['ZORB.ETH', 'BTS', 'ZORB.BTC']],
  [nextOrder(nextOrder(byName, 'change'), 'change'), '', ['ZORB.BTC', 'BTS', 'ZORB.ETH']],
  [nextOrder(nextOrder(byName, 'change'), 'name'), '', ['BTS', 'ZORB.BTC', 'ZORB.ETH']],
  [byName, '.b', ['ZORB.BTC']],
])('markets ordered by %j and filtered by "%s"', (order, filter, symbols) => {
  // The change of the last one is not known yet and counts as 0.
  const sorted = sortMarkets(markets, [1, -2], order, filter)
  expect(sorted.map(({ leftCoin }) => leftCoin)).toEqual(symbols)
})
