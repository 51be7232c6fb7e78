import type { ChainAsset } from '@chainlib/chain/objects'
import { productAssets } from '@core/config'
import { getMarketName, isTurned, type MarketPair } from '@domain/money/market'
import { SettingsStore } from './SettingsStore'

/** Assets of high value: most prices in them are far below 1. */
export const dearAssets: readonly string[] = ['BTC', 'OPEN.BTC', 'TRADE.BTC', 'GOLD', 'SILVER']

/** The asset that most prices count in. */
export const CORE_ASSET_ID = productAssets.USDT.id

/** Returns the market of two assets with the same base and quote in every list, in whichever order they are given. */
export function marketOrientation(a: ChainAsset, b: ChainAsset): MarketPair {
  const { first: quote, second: base } = getMarketName({ base: a, quote: b })
  const turned = { base: quote, quote: base }
  if (isTurned(turned)) return { base, quote }
  if (isTurned({ base, quote })) return turned
  const { starredMarkets } = SettingsStore.getState()
  if (starredMarkets[`${quote.symbol}_${base.symbol}`]) return { base, quote }
  if (starredMarkets[`${base.symbol}_${quote.symbol}`]) return turned
  return quote.id === CORE_ASSET_ID ? turned : { base, quote }
}
