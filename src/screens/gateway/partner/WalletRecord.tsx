import { Menu } from '@base-ui/react/menu'
import type { PlainKey } from '@core/i18n/keys'
import type { gateway } from '@core/i18n/texts/gateway'
import type { Schema } from '@core/schema'
import { useRead } from '@core/useRead'
import { LoadAgain } from '@ui/LoadAgain'
import { RecordTable } from '@ui/RecordTable'
import { Screen } from '@ui/Screen'
import { ListFilter } from 'lucide-react'
import { useState } from 'react'
import * as v from 'valibot'
import { useText } from '../text'
import { type GatewayRecord, partnerGateway, recordList } from './partnerGateway'
import styles from './WalletRecord.module.css'

interface Ledger {
  readonly title: PlainKey<[typeof gateway]>
  readonly path: string
  /** Name of the query parameter for the account. */
  readonly account: 'account' | 'accountName'
  readonly rows: Schema<readonly GatewayRecord[]>
}

const inList = v.pipe(
  v.object({ data: v.object({ list: recordList }) }),
  v.transform(({ data }) => data.list),
)

const firstLedger: Ledger = {
  title: 'webapp.wallet.tab2',
  path: '/api/v0/ol/support/latelyRecharge',
  account: 'account',
  rows: recordList,
}
const ledgers: readonly Ledger[] = [
  firstLedger,
  { title: 'webapp.wallet.tab3', path: '/api/v0/ol/support/latelyWithdraw', account: 'account', rows: recordList },
  { title: 'gateway.kvq_deposits', path: '/api/exchange/latelyRecharge', account: 'accountName', rows: inList },
  { title: 'gateway.kvq_withdrawals', path: '/api/exchange/latelyWithdraw', account: 'accountName', rows: inList },
]

/** Deposits and withdrawals at the partner's gateway, one list at a time. */
export default function WalletRecord({ account }: { account: string }) {
  const text = useText()
  const [{ ledger, count }, choose] = useState({ ledger: firstLedger, count: 0 })
  const { data, failure, reload } = useRead({
    // Read again after a payment, as the lists of the services are.
    queryKey: ['services', 'partner', account, ledger.path, count],
    queryFn: async () => ({
      ledger,
      records: await partnerGateway.records(ledger.path, ledger.rows, { [ledger.account]: account }),
    }),
    gcTime: 0,
  })
  // A list stays until the next one has arrived.
  const [shown, show] = useState(data)
  if (data && data !== shown) show(data)
  return (
    <Screen flush>
      <header className={styles['choice']}>
        <span>{text('gateway.choose_records')}</span>
        <h2>{shown && text(shown.ledger.title)}</h2>
        <Menu.Root modal={false}>
          <Menu.Trigger className="icon-button" aria-label={text('gateway.choose_records')}>
            <ListFilter className="icon" />
          </Menu.Trigger>
          <Menu.Portal>
            <Menu.Positioner className={styles['place']} align="end">
              <Menu.Popup className={styles['menu']}>
                {ledgers.map(choice => (
                  <Menu.Item key={choice.path} onClick={() => choose({ ledger: choice, count: count + 1 })}>
                    {text(choice.title)}
                  </Menu.Item>
                ))}
              </Menu.Popup>
            </Menu.Positioner>
          </Menu.Portal>
        </Menu.Root>
      </header>
      {failure && <LoadAgain onRetry={reload}>{failure}</LoadAgain>}
      {(shown || !failure) && (
        <RecordTable
          heads={[text('webapp.wallet.amount'), text('webapp.wallet.status'), text('webapp.wallet.createTime')]}
          rows={shown?.records.map(({ amount, status, createDate }) => [amount, status, createDate])}
          isAmount={column => column === 0}
        />
      )}
    </Screen>
  )
}
