import { apiConfig, productAssets } from '@core/config'
import { amount, listOf, textual } from '@core/schema'
import { percentText } from '@domain/money/percentText'
import type { FundAccount } from '@domain/products/useFundAccounts'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import type { Terms } from '@domain/transactions/requireTerms'
import Big from 'big.js'
import * as v from 'valibot'
import { fundHoldings, isHeld } from './fundHoldings'
import { settleType } from './settleType'
import { text } from './text'

const { ZTK, ZTK1, ZTK2 } = productAssets

export const fundProduct = v.object({
  /** Sent back exactly as received. */
  id: v.union([v.number(), v.string()]),
  minShare: amount,
  assetName: v.nullish(textual, ZTK.symbol),
  settleType: v.nullish(textual, ''),
  /** The return of one period as a share of the amount. */
  earnValue: amount,
})
export type FundProduct = Readonly<v.InferOutput<typeof fundProduct>>

/** The products on sale. */
export const fundProducts: Endpoint<readonly FundProduct[]> = {
  path: apiConfig.FUND_PRODUCT_LIST,
  data: listOf(fundProduct),
}

/** The assets that fund products are paid with, in the order of `fundHoldings`. */
const payable: readonly string[] = [ZTK.symbol, ZTK1.symbol, ZTK2.symbol]

/** Smallest amount of a locked asset that can be invested. The service checks it. */
const LOCKED_MINIMUM = 10_000

/** Returns the symbols that the account can pay the product with, and `chosen`, also if nothing is left of it. */
export function payableAssets(
  { settleType }: FundProduct,
  account: FundAccount | undefined,
  chosen?: string,
): readonly string[] {
  if (settleType === '01') return payable.slice(0, 1)
  const holdings = account ? fundHoldings(account) : []
  return payable.filter((symbol, index) => symbol === chosen || (holdings[index] && isHeld(holdings[index])))
}

/** Returns what the account has of one of `payableAssets`. */
export function payableBalance(account: FundAccount, symbol: string | undefined): number | null {
  const holding = fundHoldings(account)[payable.indexOf(symbol ?? '')]
  return holding ? holding.balance : 0
}

/** Returns the smallest amount of an asset that can be invested, and the symbol that names it. */
export function minimumOf(
  product: FundProduct,
  account: FundAccount | undefined,
  symbol: string | undefined,
): { readonly amount: number | null; readonly asset: string } {
  if (!account || !symbol || symbol === ZTK.symbol) return { amount: product.minShare, asset: product.assetName }
  const [, first, second] = fundHoldings(account)
  // Without the first locked asset, the second one has its name.
  const isSecond = symbol === ZTK2.symbol && (first.balance !== 0 || first.frozen !== 0)
  return { amount: LOCKED_MINIMUM, asset: isSecond ? second.symbol : first.symbol }
}

/** Returns the return of a product with its period: "3.2%/month". */
export function returnText({ earnValue, settleType: code }: FundProduct): string {
  return `${percentText(earnValue)}/${text(settleType(code).period)}`
}

/** Returns what an amount earns in one period. */
export function earningsOf(amount: string, product: FundProduct): Terms {
  return {
    arrives: new Big(amount).times(product.earnValue ?? 0),
    sentences: [text('zorbFunds.return_now', { rate: returnText(product) })],
  }
}
