import { randomFrom } from '../../randomFrom.ts'
import { chainTime } from '../amounts.ts'
import type { Objects } from '../Objects.ts'
import { crowd, markets, orders, positions, settlement, type Units } from '../seed.ts'
import { amountOf, seedAccount, seedAsset, worthOf } from '../seedAmounts.ts'
import { callPrice, feedOf } from './positions.ts'

const day = 86_400_000
/** Price levels on each side of a market. */
const usualDepth = 14
const greatestDepth = 50
const deepest = 'ZORB.BTC/ZORB.USDT'
/** What an order of the crowd is usually worth, in the core asset. */
const usualOrder = 60_000

/** Orders, positions and a request to settle, as if they had always been there. */
export function plantMarkets(objects: Objects, now: number, seed: string): void {
  const place = (by: string, sells: Units, wants: Units) => {
    const [base, quote] = [amountOf(sells), amountOf(wants)]
    objects.put('1.7', {
      id: objects.newId('1.7'),
      seller: seedAccount(by),
      for_sale: base.amount,
      sell_price: { base, quote },
      expiration: chainTime(now + 1_800 * day),
    })
  }
  const random = randomFrom(`${seed} orders`)
  for (const [base, quotes] of Object.entries(markets)) {
    for (const quote of quotes) {
      const { worth = 1, peggedAt } = seedAsset(quote)
      const price = worth / (seedAsset(base).worth ?? 1)
      // Nobody sells for less than what a called position pays.
      const lowestAsk = peggedAt && base === 'BTS' ? 1.11 : 1.001
      const levels = `${quote}/${base}` === deepest ? greatestDepth : usualDepth
      for (let at = 0; at < levels; at += 1) {
        const level = (at * usualDepth) / levels
        const size = worthOf(usualOrder * (0.2 + (level / 4) * random() + random()), quote)
        const step = 0.0004 * level ** 1.6 * (0.8 + 0.4 * random())
        const [one, other] = at % 2 ? crowd : [crowd[1], crowd[0]]
        place(one, [size, quote], [size * price * (lowestAsk + step), base])
        place(other, [size * price * (0.999 - step), base], [size, quote])
      }
    }
  }
  for (const { by, sells, wants } of orders) place(by, sells, wants)

  for (const { by, collateral, debt } of positions) {
    const [pledged, owed] = [amountOf(collateral), amountOf(debt)]
    objects.put('1.8', {
      id: objects.newId('1.8'),
      borrower: seedAccount(by),
      collateral: pledged.amount,
      debt: owed.amount,
      call_price: callPrice(pledged, owed, feedOf(objects, owed.asset_id)),
    })
  }
  objects.put('1.4', {
    id: objects.newId('1.4'),
    owner: seedAccount(settlement.by),
    balance: amountOf(settlement.amount),
    settlement_date: chainTime(now + day),
  })
}
