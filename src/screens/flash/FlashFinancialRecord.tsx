import { PagedRecordList } from '@domain/products/PagedRecordList'
import { PAGE_SIZE } from '@domain/products/recordPage'
import { RecordRow } from '@ui/RecordRow'
import { Screen } from '@ui/Screen'
import { accountBill, billEntries, type FlashBillEntry } from './billEntries'
import { text, useText } from './text'

const types: Readonly<Record<string, (entry: FlashBillEntry) => string>> = {
  '01': () => text('webapp.account.flash.type1'),
  '02': () => text('webapp.account.flash.type2'),
  '03': ({ rate }) => text('webapp.account.flash.type3', { rate }),
  '04': () => text('webapp.account.flash.type4'),
  '05': () => text('webapp.account.flash.type5'),
}

/** Ledger of the flash wallet. */
export default function FlashFinancialRecord() {
  const text = useText()
  return (
    <Screen flush>
      <PagedRecordList
        endpoint={accountBill}
        query={pageNumber => ({ pageNumber, pageSize: PAGE_SIZE })}
        row={entry => {
          const address = { '01': entry.payAddress, '02': entry.payeeAddress }[entry.type] ?? '/'
          return (
            <RecordRow
              entries={[
                ...billEntries(entry, types[entry.type]?.(entry) ?? ''),
                { label: text('webapp.account.flash.address'), value: address },
              ]}
            />
          )
        }}
      />
    </Screen>
  )
}
