import { apiConfig } from '@core/config'
import { amount, textual } from '@core/schema'
import { replaceName } from '@domain/money/assetName'
import { PagedRecordList } from '@domain/products/PagedRecordList'
import { PAGE_SIZE, type RecordPage, recordPage } from '@domain/products/recordPage'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import { useFundAccounts } from '@domain/products/useFundAccounts'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { shownTime } from '@domain/services/serviceTime'
import { Empty } from '@ui/Empty'
import { Loading } from '@ui/Loading'
import { RecordRow } from '@ui/RecordRow'
import { Screen } from '@ui/Screen'
import * as v from 'valibot'
import { useText } from './text'

const movement = v.object({
  transDate: shownTime,
  balance: amount,
  assetName: v.nullish(textual, ''),
  transTypeText: v.nullish(textual, ''),
})
type Movement = v.InferOutput<typeof movement>

const movements: Endpoint<RecordPage<Movement>> = { path: apiConfig.FINANCIAL_RECORD, data: recordPage(movement) }

/** Ledger of the fund account. */
export default function FinalRecords({ account: btsAccount }: { account: string }) {
  const text = useText()
  const { data, loading, outcome, reload } = useFundAccounts(btsAccount)
  if (loading) return <Loading />
  const [account] = data ?? []
  return (
    <Screen flush>
      {!data && <ReadAgain outcome={outcome} reload={reload} />}
      {data && !account && (
        <Empty>
          <p>{text('webapp.home.newComer.nothing2')}</p>
        </Empty>
      )}
      {account && (
        <PagedRecordList
          endpoint={movements}
          emptyText={null}
          query={pageNum => ({ btsAccount, fundAccountId: account.id, pageNum, pageSize: PAGE_SIZE })}
          row={({ transDate, balance, assetName, transTypeText }) => (
            <RecordRow
              entries={[
                { label: text('webapp.home.newComer.financeRecord.type'), value: transTypeText, leads: true },
                {
                  label: text('webapp.home.newComer.financeRecord.amount'),
                  value: <ServiceAmount amount={balance} />,
                  leads: true,
                },
                { label: text('webapp.home.newComer.financeRecord.date'), value: transDate },
                { label: text('webapp.home.newComer.financeRecord.coin'), value: replaceName(assetName).name },
              ]}
            />
          )}
        />
      )}
    </Screen>
  )
}
