import type Big from 'big.js'
import { addressOf } from '../../desk/addresses.ts'
import type { Surroundings } from '../../peers.ts'
import { isCustomer } from '../products/isCustomer.ts'
import { type Holdings, type PastMovement, Wallet } from '../products/Wallet.ts'

export const zdv = 'ZORB.ZDV'

/** The fields of a bill entry besides time, asset and amount. */
export type BillKind =
  | { readonly type: '01'; readonly payAddress: string }
  | { readonly type: '02'; readonly payeeAddress: string }
  | { readonly type: '03'; readonly payAmount: number; readonly payAsset: string; readonly rate: number }
  /** From and to the chain account, purchase, redemption and earnings of a dividend product, correction. */
  | { readonly type: '04' | '05' | '06' | '07' | '08' | '09' }

const holdings: Holdings = {
  'harbor-7': { [zdv]: 1_640.5, 'ZORB.ZTK': 12_400, 'ZORB.USDT': 318.25 },
}

const past: readonly PastMovement<BillKind>[] = [
  [7.2, zdv, { type: '03', payAmount: 100, payAsset: 'ZORB.ZTK', rate: 0.072 }],
  [1_000, zdv, { type: '04' }],
  [-20, zdv, { type: '02', payeeAddress: addressOf('ZDV', 'a friend') }],
  [-500, zdv, { type: '06' }],
  [12_400, 'ZORB.ZTK', { type: '01', payAddress: addressOf('ZTK', 'a friend') }],
  [-60, zdv, { type: '05' }],
  [500, zdv, { type: '07' }],
  [36.5, zdv, { type: '08' }],
  [-0.5, zdv, { type: '09' }],
]

/** The wallet of the flash exchange. Its ZDV are also those of the dividend products. */
export class FlashWallet extends Wallet<BillKind> {
  constructor(clock: Surroundings['clock']) {
    super(clock, holdings, past)
  }

  /** Returns ZDV first. Customers have it in their list even without a balance. */
  override assetsOf(account: string): string[] {
    return [...new Set([...(isCustomer(account) ? [zdv] : []), ...super.assetsOf(account)])]
  }

  /** The movements of all assets, without those that belong to dividend products. */
  flashBill(account: string) {
    return this.movementsOf(account).filter(({ kind }) => kind.type <= '05')
  }

  dividendBill(account: string) {
    return this.movementsOf(account).filter(({ symbol }) => symbol === zdv)
  }

  deposit(account: string, symbol: string, amount: Big): void {
    if (!isCustomer(account)) throw new Error(`${account} has no dividend wallet`)
    if (symbol !== zdv) throw new Error(`the dividend wallet takes no ${symbol}`)
    this.move(account, symbol, amount, { type: '04' })
  }
}
