import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { dateText } from '@core/i18n/format'
import { AssetName } from '@domain/live/AssetName'
import { PriceText } from '@domain/live/PriceText'
import { OpenOrderRow } from '@domain/market/OpenOrderRow'
import { useOpenOrders } from '@domain/market/useOpenOrders'
import { format_number } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import { parseOrder } from '@domain/money/orderView'
import { Empty } from '@ui/Empty'
import { SkeletonRows } from '@ui/SkeletonRows'
import { useText } from './text'

const AMOUNT_DECIMALS = 4

interface OwnOrdersProps {
  market: MarketPair
  /** The user's account, null without a login. */
  account: Answer<ChainAccount>
  /** Also shows when each order ends. */
  withExpiration?: boolean
}

/** The user's open orders of the market. */
export function OwnOrders({ market, account, withExpiration = false }: OwnOrdersProps) {
  const text = useText()
  const orders = useOpenOrders(account, market)
  if (!orders) return <SkeletonRows />
  if (orders.length === 0) {
    return (
      <Empty>
        <p>{text('account_no_orders')}</p>
      </Empty>
    )
  }
  return (
    <ul>
      {orders.map(({ order, base, quote }) => {
        const { price, amount, value } = parseOrder(order, { base, quote })
        return (
          <OpenOrderRow
            key={order.id}
            swipe
            labelEnd="："
            order={order}
            figures={[
              {
                label: text('webapp.order.historyPrice'),
                value: (
                  <>
                    <PriceText preFormattedPrice={price} />{' '}
                    <small>
                      <AssetName name={base.id} noPrefix />
                    </small>
                  </>
                ),
              },
              { label: text('webapp.order.historyAmount'), value: <Amount amount={amount} asset={quote.id} /> },
              { label: text('webapp.order.historyTotal'), value: <Amount amount={value} asset={base.id} /> },
              ...(withExpiration && order.expiration
                ? [{ label: text('transaction_expiration'), value: dateText(order.expiration, 'day') }]
                : []),
            ]}
          />
        )
      })}
    </ul>
  )
}

function Amount({ amount, asset }: { amount: number; asset: string }) {
  return (
    <>
      {format_number(amount, AMOUNT_DECIMALS)}{' '}
      <small>
        <AssetName name={asset} noPrefix />
      </small>
    </>
  )
}
