/*
 * Builds the two account rows that the app shows for a customer, one from the fund's wallet and
 * orders, one from the card's wallet.
 */
import { accountBy } from '../../chain/lookups.ts'
import { ztk } from '../card/Cards.ts'
import type { Office } from '../endpoint.ts'
import { isCustomer } from '../products/isCustomer.ts'
import { fundAssets } from './seed.ts'

/** The fund account, then the one of the debit card. */
export function fundAccounts(account: string, { cards, chain, fund }: Office) {
  // The empty list is also what makes the check of a fundAccountId fail for such an account.
  if (!isCustomer(account)) return []
  // The last part of the chain id becomes the start of both row ids: 1124470 gives 11244701 for
  // the fund and 11244702 for the card.
  const number = accountBy(chain.objects, account)?.id.slice('1.2.'.length)
  // Relies on the order of fundAssets, the free asset first; reordering that list would swap the
  // balances in the row.
  const [free, first, second] = fundAssets.map(symbol => ({
    symbol,
    balance: fund.wallet.balanceOf(account, symbol).toNumber(),
    frozen: fund.frozen(account, symbol).toNumber(),
  }))
  return [
    {
      id: Number(`${number}1`),
      btsAccount: account,
      assetSymbol: free?.symbol,
      balance: free?.balance,
      lockAccountSymbol: first?.symbol,
      lockAccountBalance: first?.balance,
      lockAccountFreezeBalance: first?.frozen,
      lock2AccountSymbol: second?.symbol,
      lock2AccountBalance: second?.balance,
      lock2AccountFreezeBalance: second?.frozen,
    },
    {
      id: Number(`${number}2`),
      btsAccount: account,
      assetSymbol: ztk,
      balance: cards.wallet.balanceOf(account, ztk).toNumber(),
    },
  ]
}
