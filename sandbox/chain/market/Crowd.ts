import type { Surroundings } from '../../peers.ts'
import { randomFrom } from '../../randomFrom.ts'
import type { Chain } from '../Chain.ts'
import { crowd, markets } from '../seed.ts'
import { seedAsset, worthOf } from '../seedAmounts.ts'
import { marketOf } from './markets.ts'
import { placeOrder } from './placeOrder.ts'

const pause = 2_500
const base = 'ZORB.USDT'

/** People who trade all day, so that markets move while somebody looks. */
export class Crowd {
  readonly #chain: Chain
  readonly #clock: Surroundings['clock']
  readonly #random: () => number
  #stop: (() => void) | undefined

  constructor(chain: Chain, { clock, seed }: Pick<Surroundings, 'clock' | 'seed'>) {
    this.#chain = chain
    this.#clock = clock
    this.#random = randomFrom(`${seed} crowd`)
  }

  trade(wanted: boolean): void {
    this.#stop?.()
    this.#stop = wanted ? this.#clock.every(pause, () => this.#act(), { maySkip: true }) : undefined
  }

  /** Every other time somebody pays what the others ask; else somebody offers a little off the price. */
  #act(): void {
    const quotes = markets[base] ?? []
    const quote = quotes[Math.floor(this.#random() * quotes.length)] ?? 'BTS'
    const size = worthOf(20_000 * (0.1 + this.#random()), quote)
    const isBuyer = this.#random() < 0.5
    const haste = this.#random() < 0.5 ? 0.006 : -0.004 * this.#random()
    const price = this.#lastPrice(quote) * (isBuyer ? 1 + haste : 1 - haste)
    const money = [size * price, base] as const
    const goods = [size, quote] as const
    const as = crowd[this.#random() < 0.5 ? 0 : 1]
    try {
      placeOrder(this.#chain, { as, sells: isBuyer ? money : goods, wants: isBuyer ? goods : money, seconds: 600 })
    } catch {
      // Whoever has run out of something waits for better days.
    }
  }

  /** Pulled a little towards what the asset is worth, so that no price runs away. */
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
