import { apiConfig } from '@core/config'
import { textual } from '@core/schema'
import { replaceName } from '@domain/money/assetName'
import { plainNumber } from '@domain/money/plainNumber'
import { type RecordPage, recordPage } from '@domain/products/recordPage'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { shownTime } from '@domain/services/serviceTime'
import type { RecordEntry } from '@ui/RecordRow'
import * as v from 'valibot'
import { text } from './text'

/** A movement of the flash wallet. Those of type "03" are swaps, in which `payAmount` was paid for `changeAmount`. */
const flashBillEntry = v.object({
  type: v.nullish(textual, ''),
  logTime: shownTime,
  changeAmount: v.nullish(textual, ''),
  payAmount: v.nullish(textual, ''),
  payAsset: v.nullish(textual, ''),
  symbol: v.nullish(textual, ''),
  rate: v.nullish(textual, ''),
  payAddress: v.nullish(textual, ''),
  payeeAddress: v.nullish(textual, ''),
})
export type FlashBillEntry = v.InferOutput<typeof flashBillEntry>

/** Ledger of the flash wallet; with `btsAccount` in the query, that of the dividend wallet. */
export const accountBill: Endpoint<RecordPage<FlashBillEntry>> = {
  path: apiConfig.accountBill,
  data: recordPage(flashBillEntry),
}

/** Returns type, amount, time and currency of a movement, for `RecordRow`. `type` is its name. */
export function billEntries(entry: FlashBillEntry, type: string): readonly RecordEntry[] {
  const { changeAmount, payAmount, payAsset, symbol, logTime } = entry
  const isSwap = entry.type === '03'
  const amounts = isSwap ? [payAmount, changeAmount] : [changeAmount]
  const symbols = isSwap ? [payAsset, symbol] : [symbol]
  return [
    { label: text('webapp.account.income.type'), value: type, leads: true },
    {
      label: text('webapp.account.income.amount'),
      value: Number(changeAmount) === 0 ? '' : amounts.map(amount => plainNumber(amount || 0)).join('/'),
      leads: true,
      isAmount: true,
    },
    { label: text('webapp.account.income.time'), value: logTime },
    {
      label: text('webapp.account.income.kind'),
      value: symbol && symbols.map(name => replaceName(name).name).join('/'),
    },
  ]
}
