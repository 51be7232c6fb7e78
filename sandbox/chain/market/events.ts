import type { ChainObject } from '@chainlib/chain/objects'
import { fillOperation } from '../history.ts'
import type { Changes, Objects } from '../Objects.ts'
import { type Market, marketOf, marketOfObject } from './markets.ts'
import type { Match } from './match.ts'

/** The notices for subscribers of each market: fills with their results, and ids of new, changed and removed objects. */
export function marketEvents(
  objects: Objects,
  { added, changed, removed }: Changes,
  matches: readonly Match[],
): ReadonlyMap<string, readonly unknown[]> {
  const events = new Map<string, unknown[]>()
  const add = (market: Market, item: unknown) => {
    events.set(String(market), [...(events.get(String(market)) ?? []), item])
  }
  for (const { taker, maker } of matches)
    for (const fill of [taker, maker])
      add(marketOf(fill.pays.asset_id, fill.receives.asset_id), [fillOperation(fill), [0, {}]])
  const objectsOfMarkets: readonly ChainObject[] = [...added, ...changed, ...removed]
  for (const object of objectsOfMarkets) {
    const market = marketOfObject(objects, object)
    if (market) add(market, object.id)
  }
  return events
}
