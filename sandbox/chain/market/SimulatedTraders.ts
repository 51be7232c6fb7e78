import type { Surroundings } from '../../peers.ts'
import { randomFrom } from '../../randomFrom.ts'
import type { Chain } from '../Chain.ts'
import { markets, traders } from '../seed.ts'
import { seedAsset, worthOf } from '../seedAmounts.ts'
import { placeOrder } from './placeOrder.ts'

const interval = 2_000

/** Places random orders, so that prices and order books keep changing. */
export class SimulatedTraders {
  readonly #chain: Chain
  readonly #clock: Surroundings['clock']
  readonly #random: () => number
  /** `drift` moves the price. Leaves out coins of whole units: the rest of an order would trade at an odd price. */
  readonly #markets = Object.entries(markets).flatMap(([base, quotes]) =>
    quotes.filter(quote => seedAsset(quote).precision > 0).map(quote => ({ base, quote, drift: 0 })),
  )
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

  /**
   * Places an order that matches existing ones, or more often one that stays open, at up to 1.5 % from the price: the books must not
   * run empty.
   */
  #placeOrder(): void {
    const market = this.#markets[Math.floor(this.#random() * this.#markets.length)]
    if (!market) return
    const { base, quote } = market
    market.drift = 0.995 * market.drift + 0.004 * (this.#random() - 0.5)
    const worth = (seedAsset(quote).worth ?? 1) / (seedAsset(base).worth ?? 1)
    const size = worthOf(20_000 * (0.1 + this.#random()), quote)
    const isBuyer = this.#random() < 0.5
    const premium = this.#random() < 0.4 ? 0.006 : -0.015 * this.#random()
    const price = worth * (1 + market.drift) * (isBuyer ? 1 + premium : 1 - premium)
    const money = [size * price, base] as const
    const goods = [size, quote] as const
    const as = traders[this.#random() < 0.5 ? 0 : 1]
    try {
      placeOrder(this.#chain, { as, sells: isBuyer ? money : goods, wants: isBuyer ? goods : money })
    } catch {
      // The account has run out of an asset.
    }
  }
}
