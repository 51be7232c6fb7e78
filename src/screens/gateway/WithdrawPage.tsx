import { useParams } from 'react-router'
import { GatewayWithdraw } from './GatewayWithdraw'
import { PairPage } from './PairPage'
import { RealNameGate } from './RealNameGate'

/** Takes coins out: those of the gateway to an address outside the chain. */
export default function WithdrawPage() {
  const { withdrawID } = useParams()
  return (
    <PairPage tradePairId={withdrawID} way="openWithdraw">
      {(pair, account) => (
        <RealNameGate pair={pair}>
          <GatewayWithdraw pair={pair} account={account} />
        </RealNameGate>
      )}
    </PairPage>
  )
}
