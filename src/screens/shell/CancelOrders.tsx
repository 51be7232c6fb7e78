import { useAccount } from '@domain/live/useChainObject'
import { cancelLimitOrder } from '@domain/market/orders'
import { Empty } from '@ui/Empty'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import { useLocation, useParams } from 'react-router'
import { TaskEnded } from './TaskEnded'
import { useText } from './text'
import { useShellTask } from './useShellTask'

/** Cancels an order of the user, who confirms it. The address names the order: "1.7.17". */
export default function CancelOrders({ account }: { account: string }) {
  const { orderID = '' } = useParams()
  return <Cancellation key={useLocation().key} name={account} orderID={orderID} />
}

function Cancellation({ name, orderID }: { name: string; orderID: string }) {
  const text = useText()
  const account = useAccount(name)
  const isOrder = /^1\.7\.\d+$/.test(orderID)
  const isOver = useShellTask(account && isOrder ? signal => cancelLimitOrder(account.id, orderID, signal) : undefined)
  if (isOrder) return isOver ? <TaskEnded /> : <Loading />
  return (
    <Screen>
      <Empty tile="bad">
        <p>{text('gateway.no_order')}</p>
      </Empty>
    </Screen>
  )
}
