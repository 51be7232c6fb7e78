import { apiConfig } from '@core/config'
import { PagedRecordList } from '@domain/products/PagedRecordList'
import { PAGE_SIZE, type RecordPage, recordPage } from '@domain/products/recordPage'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { phoneTime } from '@domain/services/serviceTime'
import { OrderCard } from '@ui/OrderCard'
import { Screen } from '@ui/Screen'
import { Gain } from './Gain'
import { GuessBadge } from './GuessBadge'
import { type GameOrder, gameOrder } from './gameOrder'
import { rateText, resultOf } from './positions'
import { useText } from './text'

const history: Endpoint<RecordPage<GameOrder>> = {
  path: apiConfig.gameTradeHistory,
  data: recordPage(gameOrder),
  code1Only: true,
}

/** The guesses whose round is over. */
export default function TradeHistory({ account: btsAccount }: { account: string }) {
  const text = useText()
  return (
    <Screen flush>
      <PagedRecordList
        endpoint={history}
        query={pageNum => ({ btsAccount, pageNum, pageSize: PAGE_SIZE })}
        numberOf={order => order.orderNo}
        row={order => (
          <OrderCard
            label={<GuessBadge guess={order.guessType} />}
            figure={<Gain amount={resultOf(order)} />}
            end={
              <span>
                {text('webapp.game.period')}: {order.period}
                {order.periodType}
              </span>
            }
            entries={[
              { label: text('webapp.game.openPrice'), value: <ServiceAmount amount={order.open ?? '--'} /> },
              { label: text('webapp.game.closePrice'), value: <ServiceAmount amount={order.close ?? '--'} /> },
              { label: text('webapp.game.earnRate'), value: rateText(order.earnRate) },
              {
                label: text('webapp.game.investmentAmount'),
                value: <ServiceAmount amount={order.amount} asset="USDT" />,
              },
              { label: text('webapp.game.feeAmount'), value: <ServiceAmount amount={order.feeAmount ?? '--'} /> },
              { label: text('webapp.game.openTime'), value: phoneTime(order.startTime) },
              { label: text('webapp.game.closeTime'), value: phoneTime(order.endTime) },
              { label: text('webapp.game.orderNum'), value: order.orderNo },
            ]}
          />
        )}
      />
    </Screen>
  )
}
