import { apiConfig } from '@core/config'
import { decimal, listOf, orNull, textual } from '@core/schema'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { type ServiceRead, useServiceRead } from '@domain/services/requests/useServiceRead'
import * as v from 'valibot'
import { openPeriod } from './swapRules'

const payOption = v.object({
  id: textual,
  payAsset: textual,
  /** Whole units of the swap asset for one unit paid. */
  swapRate: decimal,
})
export type SwapPayOption = v.InferOutput<typeof payOption>

const flashPeriod = v.object({
  id: textual,
  /** The symbol of the asset that the user gets. */
  assetSwaps: textual,
  assetSwapsId: textual,
  /** What is left of the swap asset in this period. Unknown counts as 0: nothing can be paid. */
  leftLimit: v.fallback(decimal, '0'),
  /** Limits of the amount that one swap pays. */
  minLimit: orNull(decimal),
  maxLimit: orNull(decimal),
  status: v.nullish(textual, ''),
  /** Assets to pay with. Those whose rate cannot be read are left out. */
  assetSwapsPayList: v.fallback(listOf(payOption), []),
})
export type FlashPeriod = v.InferOutput<typeof flashPeriod>

export const currentPeriod: Endpoint<FlashPeriod | null> = {
  path: apiConfig.currentPeriodsInfo,
  data: v.pipe(v.nullish(flashPeriod, null), v.transform(openPeriod)),
  code1Only: true,
}

const lastPeriod: Endpoint<FlashPeriod | null> = {
  path: apiConfig.lastTermPeriodsInfo,
  data: v.nullish(flashPeriod, null),
  code1Only: true,
}

/** Reads the open period of a swap asset; `data` is null if there is none. Sends nothing without a symbol. */
export function useSwapPeriod(symbol: string | undefined, every?: number): ServiceRead<FlashPeriod | null> {
  return useServiceRead(currentPeriod, { symbol }, { every, enabled: symbol !== undefined })
}

/** Reads the period before the current one. */
export function useLastPeriod(symbol: string, every?: number): ServiceRead<FlashPeriod | null> {
  return useServiceRead(lastPeriod, { symbol }, { every })
}

const swapAssets = listOf(v.object({ assetSwaps: textual }))
type SwapAssets = v.InferOutput<typeof swapAssets>

/** All assets that have periods. */
export const allSwapAssets: Endpoint<SwapAssets> = { path: apiConfig.assetSwapsList, data: swapAssets, code1Only: true }
/** Assets with an open period. */
export const openSwapAssets: Endpoint<SwapAssets> = {
  path: apiConfig.currentAssetList,
  data: swapAssets,
  code1Only: true,
}
