import { apiConfig } from '@core/config'
import { amount, orNull, textual } from '@core/schema'
import { replaceName } from '@domain/money/assetName'
import { PagedRecordList } from '@domain/products/PagedRecordList'
import { PAGE_SIZE, type RecordPage, recordPage } from '@domain/products/recordPage'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { shownTime } from '@domain/services/serviceTime'
import { RecordRow } from '@ui/RecordRow'
import { Screen } from '@ui/Screen'
import * as v from 'valibot'
import { useText } from './text'

const movement = v.object({
  transDate: shownTime,
  balance: amount,
  /** An order number. */
  remarks: v.nullish(textual, ''),
  assetName: v.nullish(textual, ''),
  transType: orNull(v.unknown()),
})
const movements: Endpoint<RecordPage<v.InferOutput<typeof movement>>> = {
  path: apiConfig.gameTransList,
  data: recordPage(movement),
  code1Only: true,
}

const types = [1, 2, 15, 16, 17, 18, 19, 20, 99] as const

/** Ledger of the game's account. */
export default function FinanceHistory({ account: btsAccount }: { account: string }) {
  const text = useText()
  const typeText = (code: unknown) => {
    const type = types.find(type => type === code)
    return type && text(`webapp.game.transType${type}`)
  }
  return (
    <Screen flush>
      <PagedRecordList
        endpoint={movements}
        query={pageNum => ({ btsAccount, pageNum, pageSize: PAGE_SIZE })}
        row={({ transDate, balance, remarks, assetName, transType }) => (
          <RecordRow
            entries={[
              { label: text('webapp.account.income.type'), value: typeText(transType), leads: true },
              {
                label: text('webapp.account.income.amount'),
                value: balance !== 0 && <ServiceAmount amount={balance} />,
                leads: true,
              },
              { label: text('webapp.account.income.time'), value: transDate },
              { label: text('webapp.account.income.kind'), value: assetName && replaceName(assetName).name },
              ...(remarks ? [{ label: text('webapp.game.orderNum'), value: remarks }] : []),
            ]}
          />
        )}
      />
    </Screen>
  )
}
