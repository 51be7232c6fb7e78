import { trade } from '@core/i18n/texts/trade'
import { textsOf } from '@core/i18n/textsOf'
import type { LimitOrder } from '@domain/money/orders/LimitOrder'
import { LoadingMark } from '@ui/LoadingMark'
import { notifyError } from '@ui/messages/notifyError'
import { usePageSignal } from '@ui/usePageSignal'
import { useSwipe } from '@ui/useSwipe'
import { useTask } from '@ui/useTask'
import { type ReactNode, useState } from 'react'
import styles from './OpenOrderRow.module.css'
import { cancelLimitOrder } from './orders'

const { useText } = textsOf(trade)

const CANCEL_TRAVEL_PX = 120

interface OpenOrderRowProps {
  order: LimitOrder
  /** Name of the market, such as "ZTK/USDT", on pages with several. */
  market?: string
  figures: readonly { label: string; value: ReactNode }[]
  /** Text behind each label. */
  labelEnd?: string
  /** A drag of 120 px to the left cancels too. */
  swipe?: boolean
}

/** An open order: its side, its figures and a button that cancels it, busy until the cancellation has settled. */
export function OpenOrderRow({ order, market, figures, labelEnd = '', swipe = false }: OpenOrderRowProps) {
  const text = useText()
  const [travel, setTravel] = useState(0)
  const pageSignal = usePageSignal()
  const cancelling = useTask(() => cancelLimitOrder(order.seller, order.id, pageSignal).catch(notifyError))
  const drag = useSwipe({
    leftOnly: true,
    onMove(travel) {
      if (travel > -CANCEL_TRAVEL_PX) {
        setTravel(Math.min(travel, 0))
        return undefined
      }
      setTravel(0)
      cancelling.run()
      return 'done'
    },
    onEnd: () => setTravel(0),
  })
  const isBid = order.isBid()
  return (
    <li
      className={styles['order']}
      {...(swipe && drag)}
      style={swipe ? { ...drag.style, translate: travel } : undefined}
    >
      <p className={styles['side']}>
        {market && <strong>{market}</strong>}
        <small>{text('webapp.order.direction') + labelEnd}</small>
        <span className={isBid ? 'change chip' : 'change down chip'}>
          {text(isBid ? 'webapp.order.buy' : 'webapp.order.sell')}
        </span>
      </p>
      <button
        type="button"
        className="text-button"
        aria-busy={cancelling.busy}
        aria-disabled={cancelling.busy}
        onClick={cancelling.run}
      >
        {text('transaction.limit_order_cancel')}
        {cancelling.busy && <LoadingMark />}
      </button>
      <div className={styles['figures']}>
        {figures.map(({ label, value }) => (
          <p key={label}>
            <small>{label + labelEnd}</small>
            <span className="amount">{value}</span>
          </p>
        ))}
      </div>
    </li>
  )
}
