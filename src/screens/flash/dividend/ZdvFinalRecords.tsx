import { PagedRecordList } from '@domain/products/PagedRecordList'
import { PAGE_SIZE } from '@domain/products/recordPage'
import { RecordRow } from '@ui/RecordRow'
import { Screen } from '@ui/Screen'
import { accountBill, billEntries, type FlashBillEntry } from '../billEntries'
import { text, useText } from '../text'

const types: Readonly<Record<string, (entry: FlashBillEntry) => string>> = {
  '01': () => text('webapp.zdvDividend.type_1'),
  '02': () => text('webapp.zdvDividend.type_2'),
  '03': ({ rate }) => text('webapp.zdvDividend.type_3', { rate }),
  '04': () => text('webapp.zdvDividend.type_4'),
  '05': () => text('webapp.zdvDividend.type_5'),
  '06': () => text('webapp.zdvDividend.type_6'),
  '07': () => text('webapp.zdvDividend.type_7'),
  '08': () => text('webapp.zdvDividend.type_8'),
  '09': () => text('webapp.zdvDividend.type_9'),
}

/** Ledger of the dividend wallet. */
export default function ZdvFinalRecords({ account: btsAccount }: { account: string }) {
  useText()
  return (
    <Screen flush>
      <PagedRecordList
        endpoint={accountBill}
        query={pageNumber => ({ btsAccount, pageNumber, pageSize: PAGE_SIZE })}
        row={entry => <RecordRow entries={billEntries(entry, types[entry.type]?.(entry) ?? '')} />}
      />
    </Screen>
  )
}
