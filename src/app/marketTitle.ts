import { coinName } from '@domain/money/assetName'

/** "ZORB.ZTK_ZORB.USDT" reads "ZTK/USDT". Where the line is too short, it breaks behind the slash. */
export function marketTitle(market: string): string {
  const [quote = '', base] = market.split('_')
  if (base === undefined) return market
  return `${coinName(quote)}/\u200b${coinName(base)}`
}
