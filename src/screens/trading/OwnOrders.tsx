import type { Answer, ChainAccount, ChainAsset } from '@chainlib/chain/objects'
import { dateText } from '@core/i18n/format'
import { AssetName } from '@domain/live/AssetName'
import { PriceText } from '@domain/live/PriceText'
import { OpenOrders } from '@domain/market/OpenOrders'
import { trimmedNumber } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import { useText } from './text'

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
                  <AssetName name={base.id} />
                </small>
              </>
            ),
          },
          { label: text('webapp.order.historyAmount'), value: <Amount amount={amount} asset={quote} /> },
          { label: text('webapp.order.historyTotal'), value: <Amount amount={value} asset={base} /> },
          ...(withExpiration && expiration
            ? [{ label: text('transaction_expiration'), value: dateText(expiration, 'day') }]
            : []),
        ],
      })}
    />
  )
}

/** All digits, as the order was confirmed: a small one of a dear coin would read as 0. */
function Amount({ amount, asset }: { amount: number; asset: ChainAsset }) {
  return (
    <>
      {trimmedNumber(amount, asset.precision)}{' '}
      <small>
        <AssetName name={asset.id} />
      </small>
    </>
  )
}
