import { msOfTime, nodeAmount } from './amounts.ts'
import { give, take } from './balances.ts'
import { asset, collateralExtension, flag, id, nothing, time } from './encode.ts'
import { first } from './lookups.ts'
import { changePosition, changeSupply, isWorthKeeping, takeOffers } from './market/match.ts'
import { bitassetOf, callPrice, isCalled } from './market/positions.ts'
import { account, checkAmount, done, type Row, row } from './row.ts'

export const marketRows: readonly Row[] = [
  row(
    'limit_order_create',
    {
      fee: asset,
      seller: account,
      amount_to_sell: asset,
      min_to_receive: asset,
      expiration: time,
      fill_or_kill: flag,
      extensions: nothing,
    },
    {
      actor: ({ seller }) => seller,
      apply({ seller, amount_to_sell, min_to_receive, expiration, fill_or_kill }, objects, { match }) {
        checkAmount(objects, amount_to_sell)
        checkAmount(objects, min_to_receive)
        if (amount_to_sell.asset_id === min_to_receive.asset_id) throw new Error('an order needs two assets')
        if (msOfTime(expiration) <= msOfTime(objects.need('2.1', '2.1.0').time))
          throw new Error('the order has expired already')
        take(objects, seller, amount_to_sell)
        const order = {
          id: objects.newId('1.7'),
          seller,
          for_sale: amount_to_sell.amount,
          sell_price: { base: amount_to_sell, quote: min_to_receive },
          expiration,
        }
        const left = takeOffers(objects, order, match)
        if (fill_or_kill && left > 0n) throw new Error('nobody fills this order at once')
        const rest = { ...amount_to_sell, amount: nodeAmount(left) }
        if (isWorthKeeping(left, order.sell_price)) objects.put('1.7', { ...order, for_sale: rest.amount })
        else if (left > 0n) give(objects, seller, rest)
        return [1, order.id]
      },
    },
  ),

  row(
    'limit_order_cancel',
    { fee: asset, fee_paying_account: account, order: id('1.7'), extensions: nothing },
    {
      actor: ({ fee_paying_account }) => fee_paying_account,
      apply({ fee_paying_account, order }, objects) {
        const { seller, for_sale, sell_price } = objects.need('1.7', order)
        if (seller !== fee_paying_account) throw new Error(`order ${order} belongs to somebody else`)
        const rest = { amount: for_sale, asset_id: sell_price.base.asset_id }
        give(objects, seller, rest)
        objects.remove(order)
        return [2, rest]
      },
    },
  ),

  row(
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
        const [more, borrowed] = [BigInt(delta_collateral.amount), BigInt(delta_debt.amount)]
        if (is_prediction_market && more !== borrowed)
          throw new Error('a prediction takes as much collateral as is borrowed')
        if (more > 0n) take(objects, funding_account, delta_collateral)
        if (borrowed < 0n) take(objects, funding_account, { ...delta_debt, amount: nodeAmount(-borrowed) })
        if (more < 0n) give(objects, funding_account, { ...delta_collateral, amount: nodeAmount(-more) })
        if (borrowed > 0n) give(objects, funding_account, delta_debt)

        const held = first(
          objects.all('1.8'),
          ({ borrower, call_price }) =>
            borrower === funding_account && call_price.quote.asset_id === delta_debt.asset_id,
        )
        const collateral = BigInt(held?.collateral ?? 0) + more
        const debt = BigInt(held?.debt ?? 0) + borrowed
        if (collateral < 0n || debt < 0n || (debt > 0n && collateral === 0n))
          throw new Error('more than the position holds')
        if (held) changePosition(objects, held.id, { collateral, debt })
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
        const changed = first(
          objects.all('1.8'),
          ({ borrower, call_price }) =>
            borrower === funding_account && call_price.quote.asset_id === delta_debt.asset_id,
        )
        if (changed && isCalled(changed, feed)) throw new Error('the collateral is too little for the debt')
        return done
      },
    },
  ),
]
