import type { AssetAmount, LimitOrderObject, PriceRatio } from '@chainlib/chain/objects'
import { nodeAmount } from '../amounts.ts'
import { credit } from '../balances.ts'
import type { Objects } from '../Objects.ts'
import { creditTrade } from './marketFee.ts'
import { callPrice, feedOf, feedPrice, isCalled } from './positions.ts'

/** One side of a trade: the fields of its fill operation. */
export interface Fill {
  readonly fee: AssetAmount
  readonly order_id: string
  readonly account_id: string
  readonly pays: AssetAmount
  readonly receives: AssetAmount
  readonly fill_price: PriceRatio
  readonly is_maker: boolean
}

export interface Match {
  readonly taker: Fill
  /** The older order. The trade has its price. */
  readonly maker: Fill
}

/** An open order or a called position. */
interface Offer {
  readonly id: string
  readonly owner: string
  /** `base` is sold for `quote`. */
  readonly price: PriceRatio
  readonly forSale: bigint
  /** Settles its side of a trade, and returns the market fee of what it has received. */
  readonly fill: (paid: AssetAmount, received: AssetAmount) => AssetAmount
}

/**
 * Matches a new order with the offers that meet its price: the best price first, of equal prices the oldest.
 * Returns what is left to sell.
 */
export function takeOffers(objects: Objects, order: LimitOrderObject, onMatch: (match: Match) => void): bigint {
  const { base, quote } = order.sell_price
  let left = BigInt(order.for_sale)
  while (left > 0n) {
    const best = bestOffer(objects, quote.asset_id, base.asset_id)
    if (!best || !meets(best.price, order.sell_price)) return left
    const cost = ceiling(best.forSale * BigInt(best.price.quote.amount), BigInt(best.price.base.amount))
    const pays = cost <= left ? cost : left
    const receives =
      cost <= left ? best.forSale : (left * BigInt(best.price.base.amount)) / BigInt(best.price.quote.amount)
    // The rest does not buy the smallest unit.
    if (receives === 0n) return left
    left -= pays
    const paid = { amount: nodeAmount(pays), asset_id: base.asset_id }
    const received = { amount: nodeAmount(receives), asset_id: quote.asset_id }
    const side = (order_id: string, account_id: string, pays: AssetAmount, receives: AssetAmount) => ({
      order_id,
      account_id,
      pays,
      receives,
      fill_price: best.price,
    })
    const makerFee = best.fill(received, paid)
    const fee = creditTrade(objects, order.seller, received)
    onMatch({
      taker: { fee, ...side(order.id, order.seller, paid, received), is_maker: false },
      maker: { fee: makerFee, ...side(best.id, best.owner, received, paid), is_maker: true },
    })
  }
  return left
}

/** Whether the rest of an order still buys the smallest unit at its price. */
export function canBeFilled(left: bigint, { base, quote }: PriceRatio): boolean {
  return (left * BigInt(quote.amount)) / BigInt(base.amount) > 0n
}

function bestOffer(objects: Objects, sold: string, wanted: string): Offer | undefined {
  let best: Offer | undefined
  for (const offer of offers(objects, sold, wanted)) if (!best || isBetter(offer.price, best.price)) best = offer
  return best
}

function* offers(objects: Objects, sold: string, wanted: string): Iterable<Offer> {
  for (const order of objects.all('1.7')) {
    const { base, quote } = order.sell_price
    if (base.asset_id === sold && quote.asset_id === wanted) yield fromOrder(objects, order)
  }
  for (const position of objects.all('1.8')) {
    const { base, quote } = position.call_price
    if (base.asset_id !== sold || quote.asset_id !== wanted) continue
    const feed = feedOf(objects, wanted)
    if (!isCalled(position, feed)) continue
    // A called position buys its debt back for up to the feed's squeeze price.
    const price = feedPrice(feed, feed.maximum_short_squeeze_ratio)
    const needed = (BigInt(position.debt) * BigInt(price.base.amount)) / BigInt(price.quote.amount)
    const collateral = BigInt(position.collateral)
    yield {
      id: position.id,
      owner: position.borrower,
      price,
      forSale: needed < collateral ? needed : collateral,
      fill(paid, received) {
        const debt = BigInt(position.debt) - BigInt(received.amount)
        changePosition(objects, position.id, { collateral: collateral - BigInt(paid.amount), debt })
        return { ...received, amount: 0 }
      },
    }
  }
}

function fromOrder(objects: Objects, order: LimitOrderObject): Offer {
  const forSale = BigInt(order.for_sale)
  return {
    id: order.id,
    owner: order.seller,
    price: order.sell_price,
    forSale,
    fill(paid, received) {
      const fee = creditTrade(objects, order.seller, received)
      const rest = forSale - BigInt(paid.amount)
      if (canBeFilled(rest, order.sell_price)) objects.put('1.7', { ...order, for_sale: nodeAmount(rest) })
      else {
        objects.remove(order.id)
        if (rest > 0n) credit(objects, order.seller, { ...paid, amount: nodeAmount(rest) })
      }
      return fee
    },
  }
}

/** Changes a position. Without debt it is closed, and its owner gets the collateral back. */
export function changePosition(
  objects: Objects,
  id: string,
  { collateral, debt }: { readonly collateral: bigint; readonly debt: bigint },
): void {
  const position = objects.need('1.8', id)
  const { base, quote } = position.call_price
  const backing = { amount: nodeAmount(collateral), asset_id: base.asset_id }
  const owed = { amount: nodeAmount(debt), asset_id: quote.asset_id }
  changeSupply(objects, quote.asset_id, debt - BigInt(position.debt))
  if (debt > 0n) {
    const call_price = callPrice(backing, owed, feedOf(objects, quote.asset_id))
    objects.put('1.8', { ...position, collateral: backing.amount, debt: owed.amount, call_price })
  } else {
    objects.remove(id)
    if (collateral > 0n) credit(objects, position.borrower, backing)
  }
}

export function changeSupply(objects: Objects, asset: string, change: bigint): void {
  const { symbol, options, dynamic_asset_data_id } = objects.need('1.3', asset)
  const data = objects.need('2.3', dynamic_asset_data_id)
  const supply = BigInt(data.current_supply) + change
  if (supply > BigInt(options.max_supply))
    throw new Error(`the supply of ${symbol} must not exceed ${options.max_supply}`)
  objects.put('2.3', { ...data, current_supply: nodeAmount(supply) })
}

/** Whether an offer sells more for the same payment. */
function isBetter(one: PriceRatio, other: PriceRatio): boolean {
  return BigInt(one.base.amount) * BigInt(other.quote.amount) > BigInt(other.base.amount) * BigInt(one.quote.amount)
}

/** Whether the offer asks for at most what the order pays. */
function meets(offer: PriceRatio, order: PriceRatio): boolean {
  return (
    BigInt(offer.base.amount) * BigInt(order.base.amount) >= BigInt(order.quote.amount) * BigInt(offer.quote.amount)
  )
}

function ceiling(dividend: bigint, divisor: bigint): bigint {
  return (dividend + divisor - 1n) / divisor
}
