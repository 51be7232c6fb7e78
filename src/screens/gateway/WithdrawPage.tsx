import { Empty } from '@ui/Empty'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import { useDelayedNavigation } from '@ui/useDelayedNavigation'
import { useState } from 'react'
import { useParams } from 'react-router'
import { BtsWithdraw } from './BtsWithdraw'
import { isCoreCoin } from './coinRows'
import { GatewayWithdraw } from './GatewayWithdraw'
import { PairPage } from './PairPage'
import { RealNameGate } from './RealNameGate'
import { useText } from './text'
import { useAvailable } from './useAvailable'
import type { WithdrawalProps } from './WithdrawForm'

/** Takes coins out: the chain's own to another account, all others to an address outside the chain. */
export default function WithdrawPage({ account }: { account: string }) {
  const { withdrawID } = useParams()
  return (
    <PairPage tradePairId={withdrawID} direction="openWithdraw">
      {pair => (
        <RealNameGate pair={pair}>
          {notice => <Withdrawal pair={pair} account={account} notice={notice} />}
        </RealNameGate>
      )}
    </PairPage>
  )
}

function Withdrawal(props: Pick<WithdrawalProps, 'pair' | 'account' | 'notice'>) {
  const text = useText()
  const navigateLater = useDelayedNavigation()
  const symbol = props.pair.coinType.toUpperCase()
  const available = useAvailable(props.account, symbol)
  const [{ count, result }, setSent] = useState<{ count: number; result?: string | undefined }>({ count: 0 })
  if (available === undefined) return <Loading />
  if (!available) {
    return (
      <Screen>
        <Empty tile="bad">
          <p>{text('transfer.no_such_asset', { name: symbol })}</p>
        </Empty>
      </Screen>
    )
  }
  const isCore = isCoreCoin(symbol)
  const WithdrawalForm = isCore ? BtsWithdraw : GatewayWithdraw
  return (
    // Each withdrawal has a form of its own: nothing typed is left for the next, also while another page loads.
    <WithdrawalForm
      key={count}
      {...props}
      available={available}
      lastResult={result}
      onSent={result => {
        setSent({ count: count + 1, result })
        if (isCore) navigateLater('/account/recDraw', 0)
      }}
    />
  )
}
