import { randomFrom } from '../../randomFrom.ts'
import { chainTime } from '../amounts.ts'
import type { Objects } from '../Objects.ts'
import { markets, orders, positions, settlement, traders, type Units } from '../seed.ts'
import { amountOf, seedAccount, seedAsset, worthOf } from '../seedAmounts.ts'
import { callPrice, feedOf } from './positions.ts'

const day = 86_400_000
/** Price levels on each side of a market. */
const depth = 14
const deepMarket = { name: 'ZORB.BTC/ZORB.USDT', depth: 50 }
/** The typical worth of an order, in the core asset. */
const typicalWorth = 60_000

/** Adds the seed's orders, positions and settlement request, and fills the order books. */
export function addInitialMarkets(objects: Objects, now: number, seed: string): void {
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
      // Above what a called position pays, or it would buy these offers.
      const lowestAsk = peggedAt && base === 'BTS' ? 1.11 : 1.001
      const levels = `${quote}/${base}` === deepMarket.name ? deepMarket.depth : depth
      for (let index = 0; index < levels; index += 1) {
        const level = (index * depth) / levels
        const size = worthOf(typicalWorth * (0.2 + (level / 4) * random() + random()), quote)
        const step = 0.0004 * level ** 1.6 * (0.8 + 0.4 * random())
        const [one, other] = index % 2 ? traders : [traders[1], traders[0]]
        place(one, [size, quote], [size * price * (lowestAsk + step), base])
        place(other, [size * price * (0.999 - step), base], [size, quote])
      }
    }
  }
  for (const { by, sells, wants } of orders) place(by, sells, wants)

  for (const { by, collateral, debt } of positions) {
    const [backing, owed] = [amountOf(collateral), amountOf(debt)]
    objects.put('1.8', {
      id: objects.newId('1.8'),
      borrower: seedAccount(by),
      collateral: backing.amount,
      debt: owed.amount,
      call_price: callPrice(backing, owed, feedOf(objects, owed.asset_id)),
    })
  }
  objects.put('1.4', {
    id: objects.newId('1.4'),
    owner: seedAccount(settlement.by),
    balance: amountOf(settlement.amount),
    settlement_date: chainTime(now + day),
  })
}
