import { account } from '@core/i18n/texts/account'
import { trade } from '@core/i18n/texts/trade'
import { textsOf } from '@core/i18n/textsOf'
import { useStore } from '@core/useStore'
import { PriceText } from '@domain/live/PriceText'
import { useAccount } from '@domain/live/useChainObject'
import { OpenOrderList } from '@domain/market/OpenOrderList'
import { OpenOrderRow } from '@domain/market/OpenOrderRow'
import type { OpenOrder } from '@domain/market/openOrders'
import { TradeRecord } from '@domain/market/recent/TradeRecord'
import { shortAssetName } from '@domain/money/assetName'
import { format_number } from '@domain/money/formatNumber'
import { parseOrder } from '@domain/money/orderView'
import { AccountStore } from '@domain/user/AccountStore'
import { Screen } from '@ui/Screen'
import { SwipeTabs } from '@ui/SwipeTabs'
import { useState } from 'react'
import styles from './OrderManage.module.css'
import { ordersByMarket } from './ordersByMarket'

const { useText } = textsOf(account, trade)

/** The user's open orders in all markets, and those placed lately. */
export default function OrderManage() {
  const text = useText()
  const [open, setOpen] = useState(0)
  return (
    <Screen flush className={styles['page']}>
      <SwipeTabs tabs={[text('webapp.order.currentOrder'), text('webapp.order.history')]} open={open} onOpen={setOpen}>
        {open === 0 ? <OpenOrders /> : <TradeRecord />}
      </SwipeTabs>
    </Screen>
  )
}

function OpenOrders() {
  const account = useAccount(useStore(AccountStore, state => state.currentAccount ?? null))
  return (
    <OpenOrderList account={account}>
      {orders =>
        [...ordersByMarket(orders)].map(([market, rows]) => (
          <ul key={market} className={styles['market']}>
            {rows.map(row => (
              <Order key={row.order.id} {...row} />
            ))}
          </ul>
        ))
      }
    </OpenOrderList>
  )
}

function Order({ order, base, quote }: OpenOrder) {
  const text = useText()
  const { price, amount, value } = parseOrder(order, { base, quote })
  const names = { base: shortAssetName(base), quote: shortAssetName(quote) }
  return (
    <OpenOrderRow
      order={order}
      market={`${names.quote}/${names.base}`}
      figures={[
        { label: text('webapp.order.price', names), value: <PriceText preFormattedPrice={price} /> },
        { label: text('webapp.order.amount', names), value: format_number(amount, quote.precision) },
        { label: text('webapp.order.total', names), value: format_number(value, base.precision) },
      ]}
    />
  )
}
