import type { ChainAmount } from '@chainlib/chain/ChainNode'
import type { AssetAmount } from '@chainlib/chain/objects'
import { CHAIN_ASSET_ID } from '@core/config'
import Big from 'big.js'

/** What `Asset.times` needs of a price. */
export interface PriceSides {
  readonly base: Asset
  readonly quote: Asset
}

interface AssetInput {
  asset_id?: string
  /** Amount in smallest units. */
  amount?: ChainAmount
  precision?: number
  /** Amount in whole units. Takes precedence over `amount`, unless it is NaN. */
  real?: number | string | undefined
}

/** An amount of one chain asset. The largest supply is 10^15 units, so a number holds every amount exactly. */
export class Asset {
  readonly asset_id: string
  readonly amount: number
  readonly precision: number

  constructor({ asset_id = CHAIN_ASSET_ID, amount = 0, precision = 5, real }: AssetInput = {}) {
    this.asset_id = asset_id
    this.precision = precision
    this.amount = real === undefined || Number.isNaN(real) ? Math.floor(Number(amount)) : this.toSats(real)
    if (Number.isNaN(this.amount)) throw new Error('Invalid arguments for setAmount')
  }

  /** Smallest units in one whole unit. */
  get satoshi(): number {
    return 10 ** this.precision
  }

  hasAmount(): boolean {
    return this.amount > 0
  }

  /** Returns whole units in smallest units. Cuts surplus decimals. */
  toSats(real: number | string = 1): number {
    if (!isDecimal(real)) throw new Error('Invalid arguments for setAmount')
    return Number(new Big(real).times(this.satoshi).toFixed(0, Big.roundDown))
  }

  setAmount({ sats, real }: { sats?: ChainAmount; real?: number | string }): Asset {
    if (sats === undefined && real === undefined) throw new Error('Invalid arguments for setAmount')
    return real === undefined ? this.clone(sats) : this.clone(this.toSats(real))
  }

  getAmount({ real = false } = {}): number {
    return real ? this.amount / this.satoshi : this.amount
  }

  plus(other: Asset): Asset {
    return this.clone(this.amount + this.#same(other).amount)
  }

  /** Returns the difference, which may be below zero. */
  minus(other: Asset): Asset {
    return this.clone(this.amount - this.#same(other).amount)
  }

  equals(other: Asset): boolean {
    return this.asset_id === other.asset_id && this.amount === other.amount
  }

  ne(other: Asset): boolean {
    return !this.equals(other)
  }

  gt(other: Asset): boolean {
    return this.amount > other.amount
  }

  lt(other: Asset): boolean {
    return this.amount < other.amount
  }

  /**
   * Returns the amount of the price's other asset that this one buys or sells, at least 1. A bid is rounded up, so that
   * the chain matches it.
   */
  times({ base, quote }: PriceSides, isBid = false): Asset {
    const [from, to] = this.asset_id === base.asset_id ? [base, quote] : [quote, base]
    if (this.asset_id !== from.asset_id) throw new Error('Invalid asset types for price multiplication')
    const product = BigInt(this.amount) * BigInt(to.amount)
    const divisor = BigInt(from.amount)
    const units = product / divisor + (isBid && product % divisor !== 0n ? 1n : 0n)
    return to.clone(units === 0n ? 1n : units)
  }

  /** Returns the amount in the form of the chain. */
  toObject(): AssetAmount {
    return { amount: this.amount, asset_id: this.asset_id }
  }

  clone(amount: ChainAmount = this.amount): Asset {
    return new Asset({ asset_id: this.asset_id, precision: this.precision, amount })
  }

  #same(other: Asset): Asset {
    if (this.asset_id !== other.asset_id) throw new Error('Assets are not the same type')
    return other
  }
}

function isDecimal(real: number | string): boolean {
  return typeof real === 'number' ? Number.isFinite(real) : /^-?(\d+\.?\d*|\.\d+)$/.test(real)
}

/** Precisions by asset id. */
export type Precisions = Readonly<Record<string, { readonly precision: number }>>

/** Returns an amount of the chain with the precision of its asset. */
export function readAsset({ asset_id, amount }: AssetAmount, assets: Precisions): Asset {
  const precision = assets[asset_id]?.precision
  if (precision === undefined) throw new Error(`The precision of asset ${asset_id} is not known`)
  return new Asset({ asset_id, amount, precision })
}
