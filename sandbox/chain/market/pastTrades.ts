import { randomFrom } from '../../randomFrom.ts'
import { markets, traders } from '../seed.ts'
import { amountOf, seedAccount, seedAsset, worthOf } from '../seedAmounts.ts'
import type { Market } from './markets.ts'
import type { Fill } from './match.ts'
import type { Trade } from './Trades.ts'

const minute = 60_000
/** Recent trades are close together, older ones far apart: enough for bars of five minutes and of a day. */
const periods = [
  { trades: 700, gap: 5 * minute, swing: 0.004 },
  { trades: 1_100, gap: 130 * minute, swing: 0.012 },
  { trades: 500, gap: 1_440 * minute, swing: 0.03 },
]
/** The typical worth of a trade, in the core asset. */
const typicalWorth = 40_000

/** Generates the trades before the start, oldest first. Their prices drift to the current one. */
export function pastTrades(market: Market, seed: string, start: number): Trade[] {
  const pairs = Object.entries(markets).flatMap(([base, quotes]) =>
    quotes
      .filter(quote => [base, quote].every(symbol => market.includes(seedAsset(symbol).id)))
      .map(quote => ({ base, quote })),
  )
  return pairs.flatMap(({ base, quote }) => tradesBefore(start, quote, base, randomFrom(`${seed} ${market}`)))
}

function tradesBefore(start: number, quote: string, base: string, random: () => number): Trade[] {
  const { worth = 1 } = seedAsset(quote)
  const price = worth / (seedAsset(base).worth ?? 1)
  const accounts = traders.map(seedAccount)
  const trades: Trade[] = []
  let time = start
  let drift = 0
  for (const { trades: count, gap, swing } of periods) {
    for (let made = 0; made < count; made += 1) {
      // Three small random numbers from one: hashing takes most of the time.
      const chance = Math.floor(random() * 2 ** 45)
      const [pause, turn, volume] = [chance % 2 ** 15, (chance / 2 ** 15) % 2 ** 15, chance / 2 ** 30].map(
        part => Math.floor(part) / 2 ** 15,
      )
      time -= gap * (0.2 + 1.6 * (pause ?? 0))
      drift = 0.995 * drift + swing * (2 * (turn ?? 0) - 1)
      const size = worthOf(typicalWorth * (0.1 + 2 * (volume ?? 0) ** 3), quote)
      const sold = amountOf([size, quote])
      const paid = amountOf([size * price * Math.exp(drift), base])
      const [pays, receives] = made % 2 === chance % 2 ? [sold, paid] : [paid, sold]
      const side = (index: number, rest: Pick<Fill, 'pays' | 'receives' | 'is_maker'>): Fill => ({
        fee: { amount: 0, asset_id: rest.receives.asset_id },
        order_id: `1.7.${700_000 - 2 * trades.length + index}`,
        account_id: accounts[(made + index) % 2] ?? '',
        ...rest,
        fill_price: { base: receives, quote: pays },
      })
      trades.push({
        time: Math.floor(time / 1_000) * 1_000,
        taker: side(1, { pays, receives, is_maker: false }),
        maker: side(0, { pays: receives, receives: pays, is_maker: true }),
      })
    }
  }
  return trades.reverse()
}
