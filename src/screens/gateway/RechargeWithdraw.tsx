import { listOf, textual } from '@core/schema'
import { Outdated } from '@domain/products/Outdated'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { shownTime } from '@domain/services/serviceTime'
import { RecordTable } from '@ui/RecordTable'
import { Screen } from '@ui/Screen'
import { SwipeTabs } from '@ui/SwipeTabs'
import { useState } from 'react'
import * as v from 'valibot'
import { Coins } from './Coins'
import styles from './RechargeWithdraw.module.css'
import { useText } from './text'

/** A deposit or withdrawal, in the words of the gateway. */
const gatewayRecord = v.object({
  amount: v.nullish(textual, ''),
  coinType: v.nullish(textual, ''),
  status: v.nullish(textual, ''),
  createDate: shownTime,
})
type GatewayRecord = v.InferOutput<typeof gatewayRecord>
const records = listOf(gatewayRecord)
const deposits: Endpoint<readonly GatewayRecord[]> = { path: '/api/wallet/latelyRecharge', data: records }
const withdrawals: Endpoint<readonly GatewayRecord[]> = { path: '/api/wallet/latelyWithdraw', data: records }

/**
 * Deposits and withdrawals, the wallet tab: the coins of the gateway beside the user's balances, and what came in and went
 * out lately.
 */
export default function RechargeWithdraw({ account }: { account: string }) {
  const text = useText()
  const [open, setOpen] = useState(0)
  const views = [
    { tab: text('webapp.wallet.tab1'), view: <Coins account={account} /> },
    { tab: text('webapp.wallet.tab2'), view: <Records of={account} from={deposits} /> },
    { tab: text('webapp.wallet.tab3'), view: <Records of={account} from={withdrawals} /> },
  ]
  return (
    <Screen flush className={styles['wallet']}>
      <h1 className="for-screen-readers">{text('webapp.navigation.wallet')}</h1>
      <SwipeTabs tabs={views.map(({ tab }) => tab)} open={open} onOpen={setOpen} ground="ink">
        {views[open]?.view}
        {open > 0 && <p className={`notes ${styles['unlisted']}`}>{text('gateway.only_in_balance')}</p>}
      </SwipeTabs>
    </Screen>
  )
}

interface RecordsProps {
  /** Name of the account. */
  of: string
  from: Endpoint<readonly GatewayRecord[]>
}

/** Reads the records each time its tab opens: users look here for what has just been paid. */
function Records({ of: btsAccount, from }: RecordsProps) {
  const text = useText()
  const read = useServiceRead(from, { btsAccount })
  const { data, loading } = read
  if (!data && !loading) return <ReadAgain {...read} />
  return (
    <>
      <Outdated flush {...read} />
      <RecordTable
        heads={[text('webapp.wallet.amount'), text('webapp.wallet.status'), text('webapp.wallet.createTime')]}
        rows={data?.map(({ amount, coinType, status, createDate }) => [
          `${amount}\u00a0${coinType}`,
          status,
          createDate,
        ])}
        isAmount={column => column === 0}
      />
    </>
  )
}
