import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { dateText } from '@core/i18n/format'
import { AssetName } from '@domain/live/AssetName'
import { PriceText } from '@domain/live/PriceText'
import { OpenOrders } from '@domain/market/OpenOrders'
import { format_number } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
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
  return (
    <OpenOrders
      account={account}
      market={market}
      rowOf={({ base, quote, price, amount, value, expiration }) => ({
        swipe: true,
        labelEnd: '：',
        figures: [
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
          ...(withExpiration && expiration
            ? [{ label: text('transaction_expiration'), value: dateText(expiration, 'day') }]
            : []),
        ],
      })}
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
