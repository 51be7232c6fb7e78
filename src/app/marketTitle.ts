import { replaceName } from '@domain/money/assetName'

/** "ZORB.ZTK_ZORB.USDT" reads "ZTK/USDT". */
export function marketTitle(market: string): string {
  const [quote, base] = market.split('_')
  if (base === undefined) return market
  return `${replaceName(quote).name}/${replaceName(base).name}`
}
