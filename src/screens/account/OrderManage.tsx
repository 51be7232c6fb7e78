import { account } from '@core/i18n/texts/account'
import { trade } from '@core/i18n/texts/trade'
import { textsOf } from '@core/i18n/textsOf'
import { useStore } from '@core/useStore'
import { PriceText } from '@domain/live/PriceText'
import { useAccount } from '@domain/live/useChainObject'
import { OpenOrders } from '@domain/market/OpenOrders'
import { TradeRecord } from '@domain/market/recent/TradeRecord'
import { getAssetName } from '@domain/money/assetName'
import { format_number } from '@domain/money/formatNumber'
import { AccountStore } from '@domain/user/AccountStore'
import { Screen } from '@ui/Screen'
import { SwipeTabs } from '@ui/SwipeTabs'
import { useState } from 'react'
import styles from './OrderManage.module.css'

const { useText } = textsOf(account, trade)

/** The user's open orders in all markets, and those placed lately. */
export default function OrderManage() {
  const text = useText()
  const [open, setOpen] = useState(0)
  return (
    <Screen flush className={styles['page']}>
      <SwipeTabs tabs={[text('webapp.order.currentOrder'), text('webapp.order.history')]} open={open} onOpen={setOpen}>
        {open === 0 ? <AllOpenOrders /> : <TradeRecord />}
      </SwipeTabs>
    </Screen>
  )
}

function AllOpenOrders() {
  const text = useText()
  const account = useAccount(useStore(AccountStore, state => state.currentAccount ?? null))
  return (
    <OpenOrders
      account={account}
      rowOf={({ base, quote, price, amount, value }) => {
        const names = { base: getAssetName(base), quote: getAssetName(quote) }
        return {
          market: `${names.quote}/${names.base}`,
          figures: [
            { label: text('webapp.order.price', names), value: <PriceText preFormattedPrice={price} /> },
            { label: text('webapp.order.amount', names), value: format_number(amount, quote.precision) },
            { label: text('webapp.order.total', names), value: format_number(value, base.precision) },
          ],
        }
      }}
    />
  )
}
