import type { AssetAmount } from '@chainlib/chain/objects'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import { priceOfAmounts } from '@domain/live/priceOfAmounts'
import { getAssetName } from '@domain/money/assetName'
import { trimmedAmount } from '@domain/money/formatNumber'
import { afterMarketFee } from '@domain/money/marketFee'
import { findAsset, findObject } from '@domain/transactions/findOnChain'
import { openOrders, tradedAssets } from './openOrderList'
import { text } from './placing/text'

/**
 * Returns "buy 100 ZTK at 0.2 USDT", and what arrives after a market fee. The ratio of what is sold and received is the price.
 */
export async function orderText(
  side: 'buy' | 'sell' | undefined,
  sold: AssetAmount,
  received: AssetAmount,
): Promise<string> {
  const order = await (side === 'buy' ? termsText(side, received, sold) : termsText('sell', sold, received))
  const asset = await findAsset(received.asset_id)
  const left = afterMarketFee(asset, toBigInt(received.amount))
  if (left === toBigInt(received.amount)) return order
  return text('transaction.after_market_fee', { order, amount: `${trimmedAmount(left, asset)} ${getAssetName(asset)}` })
}

/** Returns this text for the unfilled rest of an open order, or undefined if the order cannot be read. */
export async function openOrderText(id: string): Promise<string | undefined> {
  try {
    const object = await findObject(id)
    const assets = await Promise.all(tradedAssets([object]).map(findAsset))
    const order = openOrders([object], assets)?.[0]?.order
    if (!order) return undefined
    const { base, quote } = order.sell_price
    return order.isBid()
      ? await termsText('buy', quote, base, order.amountToReceive())
      : await termsText('sell', base, quote, order.amountForSale())
  } catch (error) {
    console.warn('The order could not be read', error)
    return undefined
  }
}

async function termsText(side: 'buy' | 'sell', traded: AssetAmount, total: AssetAmount, left = traded) {
  const [asset, currency] = await Promise.all([findAsset(traded.asset_id), findAsset(total.asset_id)])
  const price = priceOfAmounts(
    { amount: total.amount, precision: currency.precision },
    { amount: traded.amount, precision: asset.precision },
    0,
  )
  return text(side === 'buy' ? 'transaction.order_buy' : 'transaction.order_sell', {
    amount: `${trimmedAmount(left.amount, asset)} ${getAssetName(asset)}`,
    price: `${price ?? ''} ${getAssetName(currency)}`,
  })
}
