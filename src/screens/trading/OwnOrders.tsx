import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { dateText } from '@core/i18n/format'
import { AssetName } from '@domain/live/AssetName'
import { PriceText } from '@domain/live/PriceText'
import { OpenOrderList } from '@domain/market/OpenOrderList'
import { OpenOrderRow } from '@domain/market/OpenOrderRow'
import type { OpenOrder } from '@domain/market/openOrders'
import { format_number } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import { parseOrder } from '@domain/money/orderView'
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
  return (
    <OpenOrderList account={account} market={market}>
      {orders => (
        <ul>
          {orders.map(row => (
            <Order key={row.order.id} {...row} withExpiration={withExpiration} />
          ))}
        </ul>
      )}
    </OpenOrderList>
  )
}

function Order({ order, base, quote, withExpiration }: OpenOrder & { withExpiration: boolean }) {
  const text = useText()
  const { price, amount, value } = parseOrder(order, { base, quote })
  return (
    <OpenOrderRow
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
