import type { FundAccount } from '@domain/products/useFundAccounts'
import { expect, test } from 'vitest'
import { fundOffers } from './fundHoldings'

const account: FundAccount = {
  id: 1,
  btsAccount: 'harbor-7',
  assetSymbol: 'ZORB.ZTK',
  balance: 1,
  lockAccountSymbol: 'ZORB.ZTK1',
  lockAccountBalance: 2,
  lockAccountFreezeBalance: 0,
  lock2AccountSymbol: 'ZORB.ZTK2',
  lock2AccountBalance: 3,
  lock2AccountFreezeBalance: 0,
}

test.each<[string[], string | undefined, string[]]>([
  [[], undefined, ['1.3.4346 ZORB.ZTK 1']],
  [['1.3.4347', '1.3.4348'], undefined, ['1.3.4346 ZORB.ZTK 1', '1.3.4347 ZORB.ZTK1 2', '1.3.4348 ZORB.ZTK2 3']],
  [['1.3.4348'], undefined, ['1.3.4346 ZORB.ZTK 1', '1.3.4348 ZORB.ZTK1 3']],
  [[], '1.3.4347', ['1.3.4346 ZORB.ZTK 1', '1.3.4347 ZORB.ZTK1 2']],
])('a payer that holds %j and has chosen %s can pay in %j', (held, chosen, offers) => {
  const shown = fundOffers(account, held, chosen).map(({ asset, symbol, balance }) => `${asset} ${symbol} ${balance}`)
  expect(shown).toEqual(offers)
})
