import { apiConfig } from '@core/config'
import { textual } from '@core/schema'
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

const entry = v.object({
  description: v.nullish(textual, ''),
  assetAmount: v.nullish(textual, ''),
  transactionDate: shownTime,
  assetSymbol: v.nullish(textual, ''),
  /** The currency of the payment, if it is not the card's own. */
  currency: v.nullish(textual, ''),
  rate: v.nullish(textual, ''),
})
type Entry = v.InferOutput<typeof entry>

const bill: Endpoint<RecordPage<Entry>> = { path: apiConfig.pageTransactionHistory, data: recordPage(entry) }

/** Card statement: payments and top-ups. */
export default function CreditCardBillFlow({ account }: { account: string }) {
  const text = useText()
  return (
    <Screen flush>
      <PagedRecordList
        endpoint={bill}
        query={pageNumber => ({ pageNumber, pageSize: PAGE_SIZE, btsAccount: account })}
        row={({ description, assetAmount, transactionDate, assetSymbol, currency, rate }) => (
          <RecordRow
            entries={[
              { label: text('webapp.account.creditVerify.type'), value: description, leads: true },
              {
                label: text('webapp.account.flash.amounts'),
                value: Number(assetAmount) !== 0 && <ServiceAmount amount={assetAmount} />,
                leads: true,
              },
              { label: text('webapp.account.creditVerify.time'), value: transactionDate },
              { label: text('webapp.account.flash.symbol'), value: replaceName(assetSymbol).name },
              {
                label: text('webapp.account.creditVerify.exchangeRate'),
                value: Number(rate) !== 0 && `${currency}/${assetSymbol}(${rate})`,
              },
            ]}
          />
        )}
      />
    </Screen>
  )
}
