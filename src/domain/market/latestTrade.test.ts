import type { ChainAsset } from '@chainlib/chain/objects'
import { FillOrder } from '@domain/money/orders/FillOrder'
import { expect, test } from 'vitest'
import { latestTrade } from './latestTrade'

const pair = {
  quote: { id: '1.3.9', symbol: 'NORATE', precision: 2 } as ChainAsset,
  base: { id: '1.3.4', symbol: 'ZORB.USDT', precision: 2 } as ChainAsset,
}
const fill = (price: number) =>
  new FillOrder(
    {
      id: '5.0.1',
      op: {
        order_id: '1.7.1',
        pays: { asset_id: '1.3.4', amount: price * 100 },
        receives: { asset_id: '1.3.9', amount: 100 },
        fee: { asset_id: '1.3.4', amount: 0 },
      },
    } as ConstructorParameters<typeof FillOrder>[0],
    { '1.3.4': pair.base, '1.3.9': pair.quote },
    pair.quote.id,
  )

test.each([
  [[3, 9, 2], 3, 'up'],
  [[3, 1, 4], 3, 'down'],
  [[3, 1, 3, 1], 3, 'same'],
  [[3, 2], 3, 'up'],
  [[3], 3, 'same'],
])('after fills at %j the latest price is %d: %s', (prices, full, direction) => {
  const rate = { turnover: BigInt(full * 100), amount: 100n }
  expect(latestTrade(prices.map(fill), pair)).toMatchObject({ price: { full }, rate, direction })
})

test('a market without a trade has no latest price', () => {
  expect(latestTrade([], pair)).toBeUndefined()
})
