import { apiConfig } from '@core/config'
import { amount, listOf, numeric, orNull, textual } from '@core/schema'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { type ServiceRead, useServiceRead } from '@domain/services/requests/useServiceRead'
import * as v from 'valibot'

const flashBalance = v.object({
  assetSymbol: textual,
  balance: amount,
  lockBalance: amount,
  btsAccount: v.nullish(textual, ''),
  /** Symbols of locked assets that the dividend wallet accepts too. Usually missing. */
  lockAccountSymbol: v.nullish(textual),
  lock2AccountSymbol: v.nullish(textual),
  lockAccountBalance: orNull(numeric),
})
export type FlashBalance = v.InferOutput<typeof flashBalance>

export const balanceList: Endpoint<readonly FlashBalance[]> = {
  path: apiConfig.balanceList,
  data: v.nonNullish(listOf(flashBalance)),
}

/** The flash wallet, asset by asset. With an account, as on the dividend pages, its first row is the dividend wallet. */
export function useFlashBalances(btsAccount?: string, every?: number): ServiceRead<readonly FlashBalance[]> {
  return useServiceRead(balanceList, { btsAccount }, { every })
}
