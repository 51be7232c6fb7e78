import type { CallOrderObject } from '@chainlib/chain/objects'
import { msOfTime, nodeAmount } from './amounts.ts'
import { credit, debit } from './balances.ts'
import { account, checkAmount, defineOperation, done, type OperationDefinition } from './defineOperation.ts'
import { asset, collateralExtension, flag, id, noExtensions, time } from './encode.ts'
import { first } from './lookups.ts'
import { canBeFilled, changePosition, changeSupply, takeOffers } from './market/match.ts'
import { bitassetOf, callPrice, isCalled } from './market/positions.ts'
import type { Objects } from './Objects.ts'

export const marketOperations: readonly OperationDefinition[] = [
  defineOperation(
    'limit_order_create',
    {
      fee: asset,
      seller: account,
      amount_to_sell: asset,
      min_to_receive: asset,
      expiration: time,
      fill_or_kill: flag,
      extensions: noExtensions,
    },
    {
      actor: ({ seller }) => seller,
      apply({ seller, amount_to_sell, min_to_receive, expiration, fill_or_kill }, objects, { match }) {
        checkAmount(objects, amount_to_sell)
        checkAmount(objects, min_to_receive)
        if (amount_to_sell.asset_id === min_to_receive.asset_id) throw new Error('an order needs two assets')
        if (msOfTime(expiration) <= msOfTime(objects.need('2.1', '2.1.0').time))
          throw new Error('the order has already expired')
        debit(objects, seller, amount_to_sell)
        const order = {
          id: objects.newId('1.7'),
          seller,
          for_sale: amount_to_sell.amount,
          sell_price: { base: amount_to_sell, quote: min_to_receive },
          expiration,
        }
        const left = takeOffers(objects, order, match)
        if (fill_or_kill && left > 0n) throw new Error('no orders fill this one at once')
        const rest = { ...amount_to_sell, amount: nodeAmount(left) }
        if (canBeFilled(left, order.sell_price)) objects.put('1.7', { ...order, for_sale: rest.amount })
        else if (left > 0n) credit(objects, seller, rest)
        return [1, order.id]
      },
    },
  ),

  defineOperation(
    'limit_order_cancel',
    { fee: asset, fee_paying_account: account, order: id('1.7'), extensions: noExtensions },
    {
      actor: ({ fee_paying_account }) => fee_paying_account,
      apply({ fee_paying_account, order }, objects) {
        const { seller, for_sale, sell_price } = objects.need('1.7', order)
        if (seller !== fee_paying_account) throw new Error(`order ${order} belongs to another account`)
        const rest = { amount: for_sale, asset_id: sell_price.base.asset_id }
        credit(objects, seller, rest)
        objects.remove(order)
        return [2, rest]
      },
    },
  ),

  defineOperation(
    'call_order_update',
    {
      fee: asset,
      funding_account: account,
      delta_collateral: asset,
      delta_debt: asset,
      extensions: collateralExtension,
    },
    {
      actor: ({ funding_account }) => funding_account,
      apply({ funding_account, delta_collateral, delta_debt }, objects) {
        const { current_feed: feed, options, is_prediction_market } = bitassetOf(objects, delta_debt.asset_id)
        if (options.short_backing_asset !== delta_collateral.asset_id)
          throw new Error(`${delta_collateral.asset_id} does not back ${delta_debt.asset_id}`)
        const [added, borrowed] = [BigInt(delta_collateral.amount), BigInt(delta_debt.amount)]
        if (is_prediction_market && added !== borrowed)
          throw new Error('a prediction market takes the same amount of collateral and debt')
        if (added > 0n) debit(objects, funding_account, delta_collateral)
        if (borrowed < 0n) debit(objects, funding_account, { ...delta_debt, amount: nodeAmount(-borrowed) })
        if (added < 0n) credit(objects, funding_account, { ...delta_collateral, amount: nodeAmount(-added) })
        if (borrowed > 0n) credit(objects, funding_account, delta_debt)

        const position = positionOf(objects, funding_account, delta_debt.asset_id)
        const collateral = BigInt(position?.collateral ?? 0) + added
        const debt = BigInt(position?.debt ?? 0) + borrowed
        if (collateral < 0n || debt < 0n || (debt > 0n && collateral === 0n))
          throw new Error('more than the position holds')
        if (position) changePosition(objects, position.id, { collateral, debt })
        else {
          if (debt === 0n) throw new Error('a new position must borrow something')
          changeSupply(objects, delta_debt.asset_id, debt)
          objects.put('1.8', {
            id: objects.newId('1.8'),
            borrower: funding_account,
            collateral: delta_collateral.amount,
            debt: delta_debt.amount,
            call_price: callPrice(delta_collateral, delta_debt, feed),
          })
        }
        const changed = positionOf(objects, funding_account, delta_debt.asset_id)
        if (changed && isCalled(changed, feed)) throw new Error('the collateral does not cover the debt')
        return done
      },
    },
  ),
]

function positionOf(objects: Objects, account: string, debtAsset: string): CallOrderObject | undefined {
  return first(
    objects.all('1.8'),
    ({ borrower, call_price }) => borrower === account && call_price.quote.asset_id === debtAsset,
  )
}
