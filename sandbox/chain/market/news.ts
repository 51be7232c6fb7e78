import type { ChainObject } from '@chainlib/chain/objects'
import { fillOperation } from '../history.ts'
import type { Changes, Objects } from '../Objects.ts'
import { type Market, marketOf, marketOfObject } from './markets.ts'
import type { Match } from './match.ts'

/** What has happened in each market: ids of orders and positions that came, changed or went, and fills with their results. */
export function marketNews(
  objects: Objects,
  { made, changed, removed }: Changes,
  matches: readonly Match[],
): ReadonlyMap<string, readonly unknown[]> {
  const news = new Map<string, unknown[]>()
  const add = (market: Market, item: unknown) => {
    const items = news.get(String(market)) ?? []
    news.set(String(market), [...items, item])
  }
  for (const { taker, maker } of matches)
    for (const fill of [taker, maker])
      add(marketOf(fill.pays.asset_id, fill.receives.asset_id), [fillOperation(fill), [0, {}]])
  const objectsOfMarkets: readonly ChainObject[] = [...made, ...changed, ...removed]
  for (const object of objectsOfMarkets) {
    const market = marketOfObject(objects, object)
    if (market) add(market, object.id)
  }
  return news
}
