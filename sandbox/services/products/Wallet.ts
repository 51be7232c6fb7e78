import Big from 'big.js'
import type { Surroundings } from '../../peers.ts'
import { Refusal } from '../Refusal.ts'
import { balanceTooSmall } from './texts.ts'

/** Amounts by account, then by asset symbol. */
export type Holdings = Readonly<Record<string, Readonly<Record<string, number>>>>

interface Movement<Kind> {
  /** Milliseconds since 1970. */
  readonly time: number
  readonly symbol: string
  /** In whole units, negative for money that leaves the wallet. */
  readonly amount: Big
  /** The product's own fields of a bill entry. */
  readonly kind: Kind
}

export type PastMovement<Kind> = readonly [amount: number, symbol: string, kind: Kind]

const interval = 17 * 3_600_000

/** The money that accounts have in one product, in whole units, and its movements. */
export class Wallet<Kind> {
  readonly #clock: Surroundings['clock']
  /** By account and symbol. */
  readonly #balances = new Map<string, Map<string, Big>>()
  readonly #movements = new Map<string, readonly Movement<Kind>[]>()

  /** `past`: movements of harbor-7 before the start, newest first, repeated until there are three pages. */
  constructor(clock: Surroundings['clock'], start: Holdings, past: readonly PastMovement<Kind>[]) {
    this.#clock = clock
    for (const [account, amounts] of Object.entries(start))
      for (const [symbol, amount] of Object.entries(amounts)) this.#set(account, symbol, new Big(amount))
    const repeated = Array.from({ length: Math.ceil(21 / past.length) }, () => past).flat()
    this.#movements.set(
      'harbor-7',
      repeated.map(([amount, symbol, kind], at) => {
        return { time: clock.now() - (at + 1) * interval, symbol, amount: new Big(amount), kind }
      }),
    )
  }

  balanceOf(account: string, symbol: string): Big {
    return this.#balances.get(account)?.get(symbol) ?? new Big(0)
  }

  /** Returns the symbols of the assets with a balance. */
  assetsOf(account: string): string[] {
    return [...(this.#balances.get(account) ?? [])].flatMap(([symbol, balance]) => (balance.gt(0) ? [symbol] : []))
  }

  /** Newest first. */
  movementsOf(account: string): readonly Movement<Kind>[] {
    return this.#movements.get(account) ?? []
  }

  /** Adds a positive or negative amount. Refuses the request if the balance does not cover it. */
  move(account: string, symbol: string, amount: Big, kind: Kind): void {
    const balance = this.balanceOf(account, symbol).plus(amount)
    if (balance.lt(0)) throw new Refusal(balanceTooSmall)
    this.#set(account, symbol, balance)
    const movement = { time: this.#clock.now(), symbol, amount, kind }
    this.#movements.set(account, [movement, ...this.movementsOf(account)])
  }

  #set(account: string, symbol: string, balance: Big): void {
    this.#balances.set(account, new Map(this.#balances.get(account)).set(symbol, balance))
  }
}
