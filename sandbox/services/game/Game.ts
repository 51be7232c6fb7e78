import Big from 'big.js'
import type { Surroundings } from '../../peers.ts'
import type { BitcoinPrice } from '../../quotes/BitcoinPrice.ts'
import { Wallet } from '../products/Wallet.ts'
import { Refusal } from '../Refusal.ts'
import { serviceTime } from '../serviceTime.ts'
import { type GameMovement, holdings, movementType, pastMovements, pastStakes } from './seed.ts'

const minute = 60_000
const usdt = 'ZORB.USDT'
/** The service's share of a winner's profit. */
const feeRate = 0.05

interface Guess {
  readonly account: string
  readonly rises: boolean
  /** The length of its round in minutes. */
  readonly period: Period
  readonly amount: Big
}
export type Period = 1 | 5

export interface Bet extends Guess {
  readonly orderNo: string
  /** Start and end of its round, in milliseconds since 1970. */
  readonly start: number
  readonly end: number
}

/** Bets on the price of a bitcoin, in rounds of one and of five minutes. */
export class Game {
  readonly wallet: Wallet<GameMovement>
  readonly price: BitcoinPrice
  readonly #clock: Surroundings['clock']
  /** Newest first. */
  #bets: readonly Bet[] = []
  /** Settled bets that `takeNews` has not returned yet. */
  #news: readonly Bet[] = []

  constructor(clock: Surroundings['clock'], price: BitcoinPrice) {
    this.#clock = clock
    this.price = price
    this.wallet = new Wallet(clock, holdings, pastMovements)
    for (const [at, amount] of pastStakes.entries()) {
      const guess = { account: 'harbor-7', rises: at % 3 > 0, period: at % 2 ? 5 : 1, amount: new Big(amount) } as const
      this.#bets = [this.#betOn(guess, clock.now() - (pastStakes.length - at) * 100 * minute), ...this.#bets]
    }
  }

  deposit(account: string, symbol: string, amount: Big): void {
    if (symbol !== usdt) throw new Error(`the game takes no ${symbol}`)
    this.wallet.move(account, usdt, amount, { type: movementType.deposit, orderNo: '' })
  }

  /** Places a bet on the next round. */
  place(guess: Guess): void {
    if (!guess.amount.mod(1).eq(0)) throw new Refusal('the stake must be a whole number')
    const bet = this.#betOn(guess, this.#clock.now())
    this.wallet.move(bet.account, usdt, bet.amount.neg(), { type: movementType.stake, orderNo: bet.orderNo })
    this.#bets = [bet, ...this.#bets]
    this.#clock.after(bet.end - this.#clock.now(), () => this.#settle(bet))
  }

  /** Returns the bets whose round has not begun, is running or is over. */
  betsOf(account: string, phase: 'waiting' | 'running' | 'over'): readonly Bet[] {
    const now = this.#clock.now()
    const phaseOf = ({ start, end }: Bet) => (now < start ? 'waiting' : now < end ? 'running' : 'over')
    return this.#bets.filter(bet => bet.account === account && phaseOf(bet) === phase)
  }

  /** Returns the account's bets that were settled since the last call. */
  takeNews(account: string): readonly Bet[] {
    const news = this.#news.filter(bet => bet.account === account)
    this.#news = this.#news.filter(bet => bet.account !== account)
    return news
  }

  /** Returns the rates of the round that takes bets now. */
  nextRates(period: Period) {
    const length = period * minute
    return this.#rates(period, (Math.floor(this.#clock.now() / length) + 1) * length)
  }

  /** Returns a bet as the app reads it. Unknown prices are null. Before the end of the round, `earn` is what a winner gets. */
  orderOf({ orderNo, rises, period, amount, start, end }: Bet) {
    const now = this.#clock.now()
    const open = now < start ? null : this.price.at(start)
    const close = now < end ? null : this.price.at(end)
    const change = open === null || close === null ? undefined : close - open
    const isWon = change === undefined || (rises ? change > 0 : change < 0)
    const rates = this.#rates(period, start)
    const earnRate = rises ? rates.upEarnRate : rates.downEarnRate
    const profit = amount.times(isWon ? earnRate : change === 0 ? 0 : -1)
    return {
      orderNo,
      guessType: rises ? 0 : 1,
      period,
      periodType: 'min',
      amount: amount.toNumber(),
      open,
      close,
      earn: amount.plus(profit).toNumber(),
      earnRate,
      feeAmount: isWon
        ? profit
            .times(feeRate / (1 - feeRate))
            .round(2)
            .toNumber()
        : 0,
      startTime: serviceTime(start),
      endTime: serviceTime(end),
    }
  }

  /** Returns the rates of a round: the more is staked on the other side, the more a winner gets. */
  #rates(period: Period, start: number) {
    const stakes = (rises: boolean) =>
      this.#bets
        .filter(bet => bet.period === period && bet.start === start && bet.rises === rises)
        .reduce((sum, { amount }) => sum + amount.toNumber(), 0)
    // Simulated stakes of other users, different in each round.
    const others = 60 * Math.sin(start / (7 * minute))
    const [up, down] = [1_000 + others + stakes(true), 1_000 - others + stakes(false)]
    const rate = (value: number) => Number(value.toFixed(4))
    return {
      upEarnRate: rate(((1 - feeRate) * down) / up),
      downEarnRate: rate(((1 - feeRate) * up) / down),
      upRate: rate(up / (up + down)),
      downRate: rate(down / (up + down)),
    }
  }

  #betOn(guess: Guess, now: number): Bet {
    const length = guess.period * minute
    const start = (Math.floor(now / length) + 1) * length
    const number = String(this.#bets.length + 2_401).padStart(6, '0')
    return { ...guess, orderNo: serviceTime(now).slice(0, 10).replaceAll('-', '') + number, start, end: start + length }
  }

  #settle(bet: Bet): void {
    const { earn, amount } = this.orderOf(bet)
    const type = earn === amount ? movementType.refund : movementType.payout
    if (earn > 0) this.wallet.move(bet.account, usdt, new Big(earn), { type, orderNo: bet.orderNo })
    this.#news = [...this.#news, bet]
  }
}
