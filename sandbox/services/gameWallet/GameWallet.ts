import type Big from 'big.js'
import { addressOf } from '../../desk/addresses.ts'
import type { Surroundings } from '../../peers.ts'
import { type PastMovement, Wallet } from '../products/Wallet.ts'

export const rmc = 'ZORB.RMC'
export const limits = { minimum: 10, fee: 0.002 }

/** The codes of the wallet's bill. */
interface WalletMovement {
  /** 1 and 2: from and to the chain account; 21 and 22: of a game; 23: from and to an outside address. */
  readonly transType: 1 | 2 | 21 | 22 | 23
  /** 1: money in, 2: money out. */
  readonly type: 1 | 2
  readonly toAddress?: string
}

const past: readonly PastMovement<WalletMovement>[] = [
  [120, rmc, { transType: 21, type: 1 }],
  [-80, rmc, { transType: 21, type: 2 }],
  [500, rmc, { transType: 1, type: 1 }],
  [-100, rmc, { transType: 2, type: 2 }],
  [60, rmc, { transType: 22, type: 1 }],
  [-45.5, rmc, { transType: 22, type: 2 }],
  [1_000, rmc, { transType: 23, type: 1 }],
  [-200, rmc, { transType: 23, type: 2, toAddress: addressOf('RMC', 'a friend') }],
]

/** Wallets for other games, in RMC. */
export class GameWallet {
  readonly wallet: Wallet<WalletMovement>
  /** "02": nothing can be moved in, "03": nothing out, "04": neither. Any other code: everything is open. */
  transferStatus = '01'

  constructor(clock: Surroundings['clock']) {
    this.wallet = new Wallet(clock, { 'harbor-7': { [rmc]: 1_860.5 } }, past)
  }

  deposit(account: string, symbol: string, amount: Big): void {
    if (symbol !== rmc) throw new Error(`the game wallet takes no ${symbol}`)
    if (['02', '04'].includes(this.transferStatus)) throw new Error('the game wallet accepts no payments now')
    this.wallet.move(account, rmc, amount, { transType: 1, type: 1 })
  }
}
