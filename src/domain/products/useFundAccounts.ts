import { apiConfig, productAssets } from '@core/config'
import { amount, textual } from '@core/schema'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { type ServiceRead, useServiceRead } from '@domain/services/requests/useServiceRead'
import * as v from 'valibot'

const fundAccount = v.object({
  /** Sent back exactly as received. */
  id: v.union([v.number(), v.string()]),
  btsAccount: v.nullish(textual, ''),
  assetSymbol: v.nullish(textual, productAssets.ZTK.symbol),
  balance: amount,
  lockAccountSymbol: v.nullish(textual, productAssets.ZTK1.symbol),
  lockAccountBalance: amount,
  lockAccountFreezeBalance: amount,
  lock2AccountSymbol: v.nullish(textual, productAssets.ZTK2.symbol),
  lock2AccountBalance: amount,
  lock2AccountFreezeBalance: amount,
})
export type FundAccount = Readonly<v.InferOutput<typeof fundAccount>>

/** Not `listOf`: an entry left out would move the next one into its place. */
export const fundAccounts: Endpoint<readonly FundAccount[]> = {
  path: apiConfig.FUND_ACCOUNT_BALANCE,
  data: v.array(fundAccount),
}

/** Reads the accounts that the services keep for an account: that of the fund, then that of the card. */
export function useFundAccounts(btsAccount: string, every?: number): ServiceRead<readonly FundAccount[]> {
  return useServiceRead(fundAccounts, { btsAccount }, { every })
}
