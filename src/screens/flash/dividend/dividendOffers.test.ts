import { expect, test } from 'vitest'
import { dividendOffers } from './dividendOffers'

const wallet = {
  assetSymbol: 'ZORB.ZDV',
  balance: 5,
  lockBalance: 0,
  btsAccount: 'harbor-7',
  lockAccountSymbol: 'ZORB.ZTK1',
  lock2AccountSymbol: null,
  lockAccountBalance: 2,
}

test.each<[string[], string | undefined, string[]]>([
  [[], undefined, ['ZORB.ZDV']],
  [['1.3.4347', '1.3.4348'], undefined, ['ZORB.ZDV', 'ZORB.ZTK1']],
  [[], 'ZORB.ZTK1', ['ZORB.ZDV', 'ZORB.ZTK1']],
])('a payer that holds %j and has chosen %s can pay in %j', (held, chosen, assets) => {
  expect(dividendOffers(wallet, held, chosen).map(({ asset }) => asset)).toEqual(assets)
})
