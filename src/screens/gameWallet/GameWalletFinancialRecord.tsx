import { apiConfig } from '@core/config'
import { numeric, orNull, textual } from '@core/schema'
import { PagedRecordList } from '@domain/products/PagedRecordList'
import { PAGE_SIZE, type RecordPage, recordPage } from '@domain/products/recordPage'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { shownTime } from '@domain/services/serviceTime'
import { RecordRow } from '@ui/RecordRow'
import { Screen } from '@ui/Screen'
import * as v from 'valibot'
import { movementLabel } from './movementLabel'
import { useText } from './text'

const movement = v.object({
  transDate: shownTime,
  balance: orNull(numeric),
  /** Address that a withdrawal went to. */
  toAddress: v.nullish(textual, ''),
  transType: orNull(v.unknown()),
  type: v.nullish(textual, ''),
})
const movements: Endpoint<RecordPage<v.InferOutput<typeof movement>>> = {
  path: apiConfig.rmcPageHistory,
  data: recordPage(movement),
}

/** Ledger of the game wallet. */
export default function GameWalletFinancialRecord() {
  const text = useText()
  return (
    <Screen flush>
      <PagedRecordList
        endpoint={movements}
        query={pageNumber => ({ pageNumber, pageSize: PAGE_SIZE })}
        row={({ transDate, balance, toAddress, transType, type }) => {
          const label = movementLabel(transType, type)
          return (
            <RecordRow
              entries={[
                { label: text('webapp.account.income.type'), value: label && text(label), leads: true },
                {
                  label: text('webapp.account.income.amount'),
                  value: typeof balance === 'number' && <ServiceAmount amount={balance} />,
                  leads: true,
                },
                { label: text('webapp.account.income.time'), value: transDate },
                { label: text('webapp.account.income.kind'), value: 'RMC' },
                { label: text('webapp.account.flash.address'), value: toAddress || '/' },
              ]}
            />
          )
        }}
      />
    </Screen>
  )
}
