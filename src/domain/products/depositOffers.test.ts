import { expect, test } from 'vitest'
import { depositOffers } from './depositOffers'

const main = { asset: 'ZDV', symbol: 'ZDV' }
const locked = [
  { id: '1', asset: 'a', symbol: 'Locked', balance: 2 },
  { id: '2', asset: 'b', symbol: 'Locked II', balance: 3 },
]

test.each<[string[], string | undefined, string[]]>([
  [[], undefined, []],
  [['1', '2'], undefined, ['a Locked 2', 'b Locked II 3']],
  [['2'], undefined, ['b Locked 3']],
  [['2'], 'a', ['a Locked 2', 'b Locked II 3']],
  [[], 'b', ['b Locked 3']],
])('a payer that holds %j and has chosen %s can also pay in %j', (held, chosen, offers) => {
  const [first, ...others] = depositOffers(main, locked, held, chosen)
  expect(first).toBe(main)
  expect(others.map(({ asset, symbol, balance }) => `${asset} ${symbol} ${balance}`)).toEqual(offers)
})
