import { ServiceAmount } from '@domain/live/ServiceAmount'
import { ServiceList } from '@domain/products/ServiceList'
import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { Digits } from '@ui/Digits'
import { OrderCard } from '@ui/OrderCard'
import { SwipeTabs } from '@ui/SwipeTabs'
import Big from 'big.js'
import { type ReactNode, useState } from 'react'
import { useNavigate } from 'react-router'
import { useBtcUsdtQuote } from './btcUsdt'
import { Countdown } from './Countdown'
import { Gain } from './Gain'
import { GuessBadge } from './GuessBadge'
import { type GameClock, isDue } from './gameClock'
import { type GameTick, ratesOf } from './gameEndpoints'
import type { GameOrder } from './gameOrder'
import styles from './Orders.module.css'
import { floatOf, floatTotal, rateText, stakeTotal } from './positions'
import { useText } from './text'
import type { Game } from './useGame'
import { useTick } from './useGameClock'

/** The user's orders: those that wait for their round, those in it, and the way to those that are over. */
export function Orders({ game: { clock, tick, waiting, running } }: { game: Game }) {
  const text = useText()
  const navigate = useNavigate()
  const [tab, setTab] = useState(0)
  const open = (index: number) => {
    if (index === 2) return navigate('/tradeHistory')
    setTab(index)
    return [waiting, running][index]?.reload()
  }
  return (
    <SwipeTabs
      tabs={[
        text('webapp.game.currentCombination'),
        text('webapp.game.dositionDetails'),
        text('webapp.game.historyRecord'),
      ]}
      open={tab}
      onOpen={open}
    >
      {tab === 0 ? (
        <OrderList
          read={waiting}
          heading={text('webapp.game.matchingOrder')}
          emptyText={text('webapp.game.noOrders')}
          row={order => <WaitingOrder key={order.orderNo} {...{ order, clock, tick }} />}
          total={orders => (
            <>
              {text('webapp.game.totalInvestment')}: <Digits>{stakeTotal(orders)}</Digits>
            </>
          )}
        />
      ) : (
        <OrderList
          read={running}
          heading={text('webapp.game.position')}
          emptyText={text('webapp.game.noPositions')}
          row={order => <RunningOrder key={order.orderNo} {...{ order, clock }} />}
          total={orders => (
            <>
              {text('webapp.game.totalFloat')}: <FloatTotal orders={orders} />
            </>
          )}
        />
      )}
    </SwipeTabs>
  )
}

interface OrderListProps {
  read: ServiceRead<readonly GameOrder[]>
  heading: string
  emptyText: string
  row(order: GameOrder): ReactNode
  total(orders: readonly GameOrder[]): ReactNode
}

function OrderList({ read, heading, emptyText, row, total }: OrderListProps) {
  const orders = read.data?.length ? read.data : undefined
  return (
    <>
      {orders && <h2 className={styles['heading']}>{heading}</h2>}
      <ServiceList read={read} emptyText={emptyText}>
        {row}
      </ServiceList>
      {orders && <p className={styles['total']}>{total(orders)}</p>}
    </>
  )
}

interface OrderProps {
  order: GameOrder
  clock: GameClock | undefined
}

function WaitingOrder({ order, clock, tick }: OrderProps & { tick: GameTick | undefined }) {
  const text = useText()
  if (useTick(clock, now => isDue(order.startTime, now))) return null
  return (
    <OrderCard
      label={<GuessBadge guess={order.guessType} />}
      end={<RoundLeft {...{ order, clock }} />}
      entries={[
        { label: text('webapp.game.currentPrice'), value: <PriceNow /> },
        {
          label: text('webapp.game.expectedReturn'),
          value: rateText(ratesOf(tick, order.guessType, order.period).earn),
        },
        { label: text('webapp.game.investmentAmount'), value: <ServiceAmount amount={order.amount} asset="USDT" /> },
      ]}
    />
  )
}

function RunningOrder({ order, clock }: OrderProps) {
  const text = useText()
  if (useTick(clock, now => isDue(order.endTime, now))) return null
  return (
    <OrderCard
      label={<GuessBadge guess={order.guessType} />}
      figure={<Float order={order} />}
      end={<RoundLeft {...{ order, clock }} />}
      entries={[
        { label: text('webapp.game.openPrice'), value: <ServiceAmount amount={order.open ?? '--'} /> },
        { label: text('webapp.game.currentPrice'), value: <PriceNow /> },
        { label: text('webapp.game.investmentAmount'), value: <ServiceAmount amount={order.amount} asset="USDT" /> },
        { label: text('webapp.game.earnRate'), value: rateText(order.earnRate) },
        { label: text('webapp.game.orderNum'), value: order.orderNo },
      ]}
    />
  )
}

function RoundLeft({ order, clock }: OrderProps) {
  return (
    <strong className={styles['left']}>
      <Countdown clock={clock} minutes={order.period === 5 ? 5 : 1} />
    </strong>
  )
}

function PriceNow() {
  return <Digits>{useBtcUsdtQuote()?.price ?? '--'}</Digits>
}

function usePrice(): Big | undefined {
  const quote = useBtcUsdtQuote()
  return quote && new Big(quote.price)
}

function Float({ order }: { order: GameOrder }) {
  return <Gain amount={floatOf(order, usePrice())} />
}

function FloatTotal({ orders }: { orders: readonly GameOrder[] }) {
  return <Digits>{floatTotal(orders, usePrice())}</Digits>
}
