import type { PriceRatio } from '@chainlib/chain/objects'
import type { Asset, Precisions } from './Asset'
import { Price, readPrice } from './Price'

interface FeedInput {
  priceObject: PriceRatio
  assets: Precisions
  market_base: string
  /** Maximum short squeeze ratio, in thousandths. */
  sqr: number | string
}

/** The price feed of a market-issued asset, inverted if the market needs it. */
export class FeedPrice extends Price {
  readonly sqr: number
  readonly inverted: boolean
  #squeezePrice: Price | undefined

  constructor({ priceObject, assets, market_base, sqr }: FeedInput) {
    if (!priceObject || !assets || !market_base || !Number(sqr)) throw new Error('Invalid FeedPrice inputs')
    const inverted = market_base === priceObject.base.asset_id
    const price = readPrice(priceObject, assets)
    super(inverted ? price.invert() : price)
    this.inverted = inverted
    this.sqr = Number(sqr) / 1000
  }

  /** Returns the price that a called margin position offers: the feed price with more collateral. */
  getSqueezePrice(): Price {
    this.#squeezePrice ??= new Price(
      this.inverted
        ? { base: this.#squeezed(this.base), quote: this.quote }
        : { base: this.base, quote: this.#squeezed(this.quote) },
    )
    return this.#squeezePrice
  }

  #squeezed(side: Asset): Asset {
    return side.clone((BigInt(side.amount) * BigInt(Math.round(this.sqr * 1000))) / 1000n)
  }
}
