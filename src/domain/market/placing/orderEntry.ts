import { Asset } from '@domain/money/Asset'
import { fromChainAmount, toChainAmount } from '@domain/money/decimal'
import type { MarketPair } from '@domain/money/market'
import { parseAmount } from '@domain/money/parseAmount'

export type Side = 'buy' | 'sell'

/** The texts of the three fields. */
export interface OrderEntryState {
  readonly priceText: string
  readonly amountText: string
  readonly turnoverText: string
  /** After a tap on the balance of a buy form: what to spend, in smallest units. The amount is computed from it. */
  readonly spending?: bigint
  /** After a tap on a balance that is not known yet. An edit of the amount or the total takes it back. */
  readonly awaitsBalance?: true
}

/** The fields as chain amounts, which are 0 where the texts make no order. */
export interface OrderEntryForm {
  readonly price: string
  readonly amount: Asset
  readonly turnover: Asset
}

/** A price as an exact ratio of smallest units. */
export interface Rate {
  readonly turnover: bigint
  readonly amount: bigint
}

export const emptyEntry: OrderEntryState = { priceText: '', amountText: '', turnoverText: '' }

/**
 * Returns the state after an edit of one field, with the dependent fields recomputed. The edited field keeps its text.
 * Without a price a total defines nothing, so the edit has no effect.
 */
export function enterOrder(
  entry: OrderEntryState,
  field: 'priceText' | 'amountText' | 'turnoverText',
  text: string,
  side: Side,
  pair: MarketPair,
): OrderEntryState {
  const { priceText, amountText, spending, awaitsBalance } = entry
  if (field === 'priceText') {
    if (spending !== undefined) return spendAll({ ...entry, priceText: text }, spending, side, pair)
    return { ...withTurnover(text, amountText, side, pair), ...(awaitsBalance && { awaitsBalance }) }
  }
  if (field === 'amountText') return withTurnover(priceText, text, side, pair)
  const rate = rateOf(priceText, pair)
  if (!rate) return entry
  const turnover = toUnits(text, pair.base.precision)
  const amount = turnover && (turnover * rate.amount) / rate.turnover
  return { priceText, amountText: textOf(amount, pair.quote.precision), turnoverText: text }
}

/** Returns the state after a tap on the balance. `spendable` is in smallest units of the asset sold. */
export function spendAll(entry: OrderEntryState, spendable: bigint, side: Side, pair: MarketPair): OrderEntryState {
  const { priceText } = entry
  if (side === 'sell') return withTurnover(priceText, fromChainAmount(spendable, pair.quote.precision), side, pair)
  const rate = rateOf(priceText, pair)
  const amount = rate && (spendable * rate.amount) / rate.turnover
  if (!amount) {
    return { priceText, amountText: '', turnoverText: textOf(spendable, pair.base.precision), spending: spendable }
  }
  return {
    ...withTurnover(priceText, textOf(amount, pair.quote.precision), side, pair),
    spending: spendable,
  }
}

/** Returns the order that the fields describe. Price and amount define it; a typed total has already set the amount. */
export function toOrderEntryForm(entry: OrderEntryState, side: Side, pair: MarketPair): OrderEntryForm {
  const amount = toUnits(entry.amountText, pair.quote.precision) ?? 0n
  const turnover = turnoverOf(entry.priceText, amount, side, pair) ?? 0n
  return {
    price: parseAmount(entry.priceText) ?? '',
    amount: assetOf(pair.quote, amount),
    turnover: assetOf(pair.base, turnover),
  }
}

function withTurnover(priceText: string, amountText: string, side: Side, pair: MarketPair): OrderEntryState {
  const amount = toUnits(amountText, pair.quote.precision)
  const turnover = amount && turnoverOf(priceText, amount, side, pair)
  return { priceText, amountText, turnoverText: textOf(turnover, pair.base.precision) }
}

/** A purchase is rounded up to the next smallest unit and a sale down, so that the order matches others at its price. */
function turnoverOf(priceText: string, amount: bigint, side: Side, pair: MarketPair): bigint | undefined {
  const rate = rateOf(priceText, pair)
  if (!rate) return undefined
  const product = amount * rate.turnover
  return product / rate.amount + (side === 'buy' && product % rate.amount > 0n ? 1n : 0n)
}

/** Returns the typed price as a ratio. Undefined for a text that is no price above 0. */
export function rateOf(priceText: string, { base, quote }: MarketPair): Rate | undefined {
  const price = parseAmount(priceText)
  if (price === undefined) return undefined
  const decimals = price.split('.')[1]?.length ?? 0
  const turnover = (toChainAmount(price, decimals) ?? 0n) * 10n ** BigInt(base.precision)
  return turnover > 0n ? { turnover, amount: 10n ** BigInt(decimals + quote.precision) } : undefined
}

function toUnits(text: string, precision: number): bigint | undefined {
  const amount = parseAmount(text, precision)
  return amount === undefined ? undefined : toChainAmount(amount, precision)
}

/** Returns the text of a field, which is empty for undefined and 0. */
function textOf(units: bigint | undefined, precision: number): string {
  return units ? fromChainAmount(units, precision) : ''
}

function assetOf({ id, precision }: MarketPair['base'], amount: bigint): Asset {
  return new Asset({ asset_id: id, precision, amount })
}
