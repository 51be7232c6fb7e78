import type { PriceRatio } from '@chainlib/chain/objects'
import { type Asset, type Precisions, readAsset } from './Asset'
import { cutDecimals, decimalText, powerOfTen, quotientDecimals } from './decimal'

interface PriceInput {
  base: Asset
  quote: Asset
  /** Whole base units for one whole quote unit, as typed. Replaces the two amounts. */
  real?: number | undefined
}

/** Significant digits that a small price keeps as a number. */
const SIGNIFICANT_DIGITS = 8

/** The exchange ratio of two assets: `base` is sold, `quote` is bought. */
export class Price {
  readonly base: Asset
  readonly quote: Asset
  #real: number | undefined
  #sameBaseReal: number | undefined

  constructor({ base, quote, real }: PriceInput) {
    if (!base || !quote) throw new Error('Base and Quote assets must be defined')
    if (base.asset_id === quote.asset_id) throw new Error('Base and Quote assets must be different')
    if (!base.asset_id || !quote.asset_id) throw new Error('Invalid Price inputs')
    const [baseAmount, quoteAmount] =
      real === undefined || Number.isNaN(real)
        ? [base.amount, quote.amount]
        : amountsOf(real, base.precision, quote.precision)
    this.base = base.clone(baseAmount)
    this.quote = quote.clone(quoteAmount)
  }

  getUnits(): string {
    return `${this.base.asset_id}_${this.quote.asset_id}`
  }

  isValid(): boolean {
    return this.base.amount !== 0 && this.quote.amount !== 0 && Number.isFinite(this.toReal())
  }

  /** Whole base units for one whole quote unit; with `sameBase` whole quote units for one whole base unit. */
  toReal(sameBase = false): number {
    if (sameBase) {
      this.#sameBaseReal ??= ratio(this.quote, this.base)
      return this.#sameBaseReal
    }
    this.#real ??= ratio(this.base, this.quote)
    return this.#real
  }

  invert(): Price {
    return new Price({ base: this.quote, quote: this.base })
  }

  clone(real?: number): Price {
    return new Price({ base: this.base, quote: this.quote, real })
  }

  /** Returns the price between the two other assets of two prices that share one. */
  times(other: Price, common = '1.3.0'): Price {
    const isOriented =
      (other.base.asset_id === common && this.quote.asset_id === common) ||
      (other.quote.asset_id === common && this.base.asset_id === common)
    const factor = isOriented ? other : other.invert()
    return new Price({ base: factor.base, quote: this.quote, real: factor.toReal() * this.toReal() })
  }

  /** False for prices of different assets. */
  equals(other: Price): boolean {
    return this.getUnits() === other.getUnits() && this.#compare(other) === 0n
  }

  ne(other: Price): boolean {
    return !this.equals(other)
  }

  lt(other: Price): boolean {
    return this.#compare(other) < 0n
  }

  lte(other: Price): boolean {
    return this.#compare(other) <= 0n
  }

  gt(other: Price): boolean {
    return this.#compare(other) > 0n
  }

  gte(other: Price): boolean {
    return this.#compare(other) >= 0n
  }

  toObject(): PriceRatio {
    return { base: this.base.toObject(), quote: this.quote.toObject() }
  }

  /** Compares by cross-multiplication, which needs no rounding. */
  #compare(other: Price): bigint {
    if (this.getUnits() !== other.getUnits()) throw new Error('Cannot compare prices for different assets')
    return BigInt(this.base.amount) * BigInt(other.quote.amount) - BigInt(other.base.amount) * BigInt(this.quote.amount)
  }
}

/** Returns a price of the chain with the precisions of its assets. */
export function readPrice({ base, quote }: PriceRatio, assets: Precisions): Price {
  return new Price({ base: readAsset(base, assets), quote: readAsset(quote, assets) })
}

/** Returns the whole units of `a` for one whole unit of `b`, rounded to eight decimals, or to eight digits of a small price. */
function ratio(a: Asset, b: Asset): number {
  if (b.amount === 0) return a.amount === 0 ? Number.NaN : Number.POSITIVE_INFINITY
  const dividend = BigInt(a.amount) * powerOfTen(b.precision)
  const divisor = BigInt(b.amount) * powerOfTen(a.precision)
  const decimals = quotientDecimals(dividend, divisor, SIGNIFICANT_DIGITS)
  return Number((2n * dividend * powerOfTen(decimals) + divisor) / (2n * divisor)) / 10 ** decimals
}

/** Returns the smallest whole amounts of both assets that have the typed ratio. */
function amountsOf(real: number, basePrecision: number, quotePrecision: number): [bigint, bigint] {
  if (real === 0) return [0n, 0n]
  const [whole = '', fraction = ''] = (real > 100_000 ? cutDecimals(real, 5) : decimalText(real)).split('.')
  const numerator = BigInt(whole + fraction)
  const denominator = powerOfTen(fraction.length)
  const divisor = greatestCommonDivisor(numerator, denominator)
  const shift = basePrecision - quotePrecision
  return [
    (numerator / divisor) * powerOfTen(Math.max(shift, 0)),
    (denominator / divisor) * powerOfTen(Math.max(-shift, 0)),
  ]
}

function greatestCommonDivisor(a: bigint, b: bigint): bigint {
  return b === 0n ? a : greatestCommonDivisor(b, a % b)
}
