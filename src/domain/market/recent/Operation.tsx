import { AccountName } from '@domain/live/AccountName'
import { BlockTime } from '@domain/live/BlockTime'
import { FormattedAsset } from '@domain/live/FormattedAsset'
import { FormattedPrice } from '@domain/live/FormattedPrice'
import { useAsset } from '@domain/live/useChainObject'
import { getAssetName } from '@domain/money/assetName'
import { marketOrientation } from '@domain/settings/markets'
import type { ReactNode } from 'react'
import styles from './Operation.module.css'
import { OperationLoading } from './OperationLoading'
import { type PlacedOrder, sidesOf } from './placedOrders'
import { useText } from './text'

/** An order that was placed: its price in the colour of its side, what it traded, and when. */
export function Operation({ order, withAccount }: { order: PlacedOrder; withAccount: boolean }): ReactNode {
  const text = useText()
  const sold = useAsset(order.amount_to_sell.asset_id)
  const bought = useAsset(order.min_to_receive.asset_id)
  if (sold === undefined || bought === undefined) return <OperationLoading />
  if (!sold || !bought) return null
  const market = marketOrientation(sold, bought)
  const { isAsk, amount, total } = sidesOf(order, market)
  return (
    <li className={styles['order']}>
      <strong className={styles['market']}>
        {getAssetName(market.quote)}/{getAssetName(market.base)}
        {withAccount && (
          <small>
            <AccountName account={order.seller} />
          </small>
        )}
      </strong>
      <span>
        <small>{text('webapp.order.historyPrice')}</small>{' '}
        <strong className={`change ${isAsk ? 'down' : ''} ${styles['price']}`}>
          <span className="words">{text(isAsk ? 'transaction_sell' : 'transaction_pay')}</span>{' '}
          <FormattedPrice
            base_asset={total.asset_id}
            base_amount={total.amount}
            quote_asset={amount.asset_id}
            quote_amount={amount.amount}
            hide_symbols
          />
        </strong>
      </span>
      <span>
        <small>{text('webapp.order.historyTotal')}</small>{' '}
        <strong>
          <FormattedAsset amount={total.amount} asset={total.asset_id} />
        </strong>
      </span>
      <span>
        <small>{text('webapp.order.historyAmount')}</small>{' '}
        <strong>
          <FormattedAsset amount={amount.amount} asset={amount.asset_id} />
        </strong>
      </span>
      <span>
        <small>{text('webapp.order.historyTime')}</small> <BlockTime block_number={order.block_num} />
      </span>
    </li>
  )
}
