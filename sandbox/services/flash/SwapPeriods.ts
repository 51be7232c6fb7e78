import Big from 'big.js'
import { seedAsset } from '../../chain/seedAmounts.ts'

interface SwapPeriod {
  readonly id: number
  /** "00": no swap is possible. */
  readonly status: '00' | '01'
  /** What is left of the asset, in whole units. */
  left: Big
  readonly options: readonly { readonly id: number; readonly payAsset: string; readonly swapRate: number }[]
}

export interface PeriodWish {
  readonly symbol: string
  /** Units of the asset for each unit that is paid, with every pay option. */
  readonly swapRate?: number
  readonly leftLimit?: number
}

/** The assets that users can receive, with what they can pay and the usual rates. */
const swapAssets = new Map<string, Readonly<Record<string, number>>>([
  ['ZORB.ZDV', { 'ZORB.USDT': 0.35, 'ZORB.ZTK': 0.075, BTS: 0.003 }],
  ['ZORB.BTC', { 'ZORB.USDT': 0.0000104 }],
  ['ZORB.ETH', { 'ZORB.USDT': 0.0003 }],
])

/** Limits of a swap, in whole units of the asset that is paid. */
const [minLimit, maxLimit] = [100, 20_000]

/** The periods in which assets can be received, with limits and rates. */
export class SwapPeriods {
  readonly #running = new Map<string, SwapPeriod>()
  readonly #last = new Map<string, SwapPeriod>()
  #count = 14

  constructor() {
    for (const symbol of swapAssets.keys()) this.begin({ symbol })
    this.begin({ symbol: 'ZORB.ZDV', swapRate: 0.072 })
    this.begin({ symbol: 'ZORB.ZDV' })
    this.begin({ symbol: 'ZORB.BTC' }, '00')
    this.end('ZORB.ETH')
  }

  /** Ends the running period of the asset and begins the next. */
  begin({ symbol, swapRate, leftLimit = 5_000 }: PeriodWish, status: SwapPeriod['status'] = '01'): void {
    const rates = swapAssets.get(symbol)
    if (!rates) throw new Error(`${symbol} is none of ${[...swapAssets.keys()].join(', ')}`)
    this.end(symbol)
    this.#count += 1
    const id = this.#count
    const options = Object.entries(rates).map(([payAsset, rate], at) => {
      return { id: 10 * id + at, payAsset, swapRate: swapRate ?? rate }
    })
    this.#running.set(symbol, { id, status, left: new Big(leftLimit), options })
  }

  end(symbol: string): void {
    const period = this.#running.get(symbol)
    if (period) this.#last.set(symbol, period)
    this.#running.delete(symbol)
  }

  /** Returns the symbols of all assets, or of those with a running period. */
  assets(isRunning: boolean): string[] {
    return [...swapAssets.keys()].filter(symbol => !isRunning || this.#running.has(symbol))
  }

  /** Returns the running or the last period as the app reads it, null if there is none. */
  infoOf(symbol: string, which: 'running' | 'last') {
    const period = (which === 'running' ? this.#running : this.#last).get(symbol)
    if (!period) return null
    const { id, status, left, options } = period
    return {
      id,
      assetSwaps: symbol,
      assetSwapsId: numberOf(symbol),
      leftLimit: left.toNumber(),
      minLimit,
      maxLimit,
      status,
      assetSwapsPayList: options,
    }
  }

  /** Checks a swap that the memo describes, "12|pay option|period|asset|amount", and returns what the payer receives. */
  swap(payAsset: string, paid: Big, memo: string) {
    const [, optionId, periodId, assetNumber, expected] = memo.split('|')
    const symbol = this.assets(true).find(symbol => numberOf(symbol) === Number(assetNumber))
    const period = this.#running.get(symbol ?? '')
    if (!symbol || !period || String(period.id) !== periodId || period.status === '00')
      throw new Error('this period is not open')
    const option = period.options.find(({ id }) => String(id) === optionId)
    if (option?.payAsset !== payAsset) throw new Error(`this period has no such option to pay in ${payAsset}`)
    if (paid.lt(minLimit) || paid.gt(maxLimit)) throw new Error(`a swap takes ${minLimit} to ${maxLimit} ${payAsset}`)
    // Computed in doubles like the amount that the app shows: 100 × 0.29 is 28.99999 with five decimals.
    const units = 10 ** seedAsset(symbol).precision
    const received = Math.floor(paid.toNumber() * option.swapRate * units) / units
    if (String(received) !== expected) throw new Error(`${paid} ${payAsset} are worth ${received}, not ${expected}`)
    if (period.left.lt(received)) throw new Error(`only ${period.left} ${symbol} are left`)
    period.left = period.left.minus(received)
    return { symbol, received: new Big(received), rate: option.swapRate }
  }
}

/** Returns the service's number of the asset. */
function numberOf(symbol: string): number {
  return [...swapAssets.keys()].indexOf(symbol) + 1
}
