import type { Surroundings } from '../../peers.ts'
import { randomFrom } from '../../randomFrom.ts'
import type { Chain } from '../Chain.ts'
import { markets, traders } from '../seed.ts'
import { seedAsset, worthOf } from '../seedAmounts.ts'
import { marketOf } from './markets.ts'
import { placeOrder } from './placeOrder.ts'

const interval = 2_500
const base = 'ZORB.USDT'

/** Places random orders, so that prices and order books keep changing. */
export class SimulatedTraders {
  readonly #chain: Chain
  readonly #clock: Surroundings['clock']
  readonly #random: () => number
  #stop: (() => void) | undefined

  constructor(chain: Chain, { clock, seed }: Pick<Surroundings, 'clock' | 'seed'>) {
    this.#chain = chain
    this.#clock = clock
    this.#random = randomFrom(`${seed} traders`)
  }

  setActive(active: boolean): void {
    this.#stop?.()
    this.#stop = active ? this.#clock.every(interval, () => this.#placeOrder(), { maySkip: true }) : undefined
  }

  /** Half of the orders match existing ones; the others stay open near the price. */
  #placeOrder(): void {
    const quotes = markets[base] ?? []
    const quote = quotes[Math.floor(this.#random() * quotes.length)] ?? 'BTS'
    const size = worthOf(20_000 * (0.1 + this.#random()), quote)
    const isBuyer = this.#random() < 0.5
    const premium = this.#random() < 0.5 ? 0.006 : -0.004 * this.#random()
    const price = this.#lastPrice(quote) * (isBuyer ? 1 + premium : 1 - premium)
    const money = [size * price, base] as const
    const goods = [size, quote] as const
    const as = traders[this.#random() < 0.5 ? 0 : 1]
    try {
      placeOrder(this.#chain, { as, sells: isBuyer ? money : goods, wants: isBuyer ? goods : money, seconds: 600 })
    } catch {
      // The account has run out of an asset.
    }
  }

  /** The last price, moved a little towards the asset's worth, so that prices stay realistic. */
  #lastPrice(quote: string): number {
    const [coin, money] = [seedAsset(quote), seedAsset(base)]
    const fair = (coin.worth ?? 1) / (money.worth ?? 1)
    const last = this.#chain.trades.of(marketOf(coin.id, money.id)).at(-1)?.taker
    const [sold, paid] = last?.pays.asset_id === coin.id ? [last.pays, last.receives] : [last?.receives, last?.pays]
    if (!sold || !paid) return fair
    const price = Number(paid.amount) / 10 ** money.precision / (Number(sold.amount) / 10 ** coin.precision)
    return 0.97 * price + 0.03 * fair
  }
}
