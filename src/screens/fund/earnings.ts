import { apiConfig } from '@core/config'
import { decimal, matching, type Schema, textual } from '@core/schema'
import { replaceName } from '@domain/money/assetName'
import { type RecordPage, recordPage } from '@domain/products/recordPage'
import { figure } from '@domain/services/figure'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { shownTime } from '@domain/services/serviceTime'
import Big from 'big.js'
import * as v from 'valibot'
import type { Label } from './text'

type Cell = readonly [label: Label, value: string, kind?: 'amount']

interface Earnings {
  readonly tab: Label
  /** Label of the cell before the others, which holds the tab's title. */
  readonly type?: Label
  /** A record without cells is hidden. */
  readonly endpoint: Endpoint<RecordPage<readonly Cell[]>>
}

const word = v.nullish(textual, '')

function records<Row>(path: string, row: Schema<Row>, cellsOf: (row: Row) => readonly Cell[]): Earnings['endpoint'] {
  return { path, data: recordPage(v.pipe(row, v.transform(cellsOf))) }
}

/** What users earn, by the tabs of the page. */
export const earnings: readonly Earnings[] = [
  {
    tab: 'webapp.account.income.tab1',
    type: 'webapp.account.income.type',
    endpoint: records(
      apiConfig.MINING_EARN,
      v.object({ miningEarnTime: shownTime, miningEarn: figure, miningAsset: word }),
      ({ miningEarnTime, miningEarn, miningAsset }) => [
        ['webapp.account.income.amount', miningEarn, 'amount'],
        ['webapp.account.income.time', miningEarnTime],
        ['webapp.account.income.kind', replaceName(miningAsset).name],
      ],
    ),
  },
  {
    tab: 'webapp.account.income.tab2',
    type: 'webapp.account.income.type',
    endpoint: records(
      apiConfig.HOLDTOKEN_EARN_RECORD,
      v.object({ earnDate: shownTime, holdEarn: figure, earnAsset: word }),
      ({ earnDate, holdEarn, earnAsset }) => [
        ['webapp.account.income.amount', withEightDecimals(holdEarn), 'amount'],
        ['webapp.account.income.time', earnDate],
        ['webapp.account.income.kind', replaceName(earnAsset).name],
      ],
    ),
  },
  {
    tab: 'webapp.account.income.tab3',
    type: 'webapp.account.income.tradeType',
    endpoint: records(
      apiConfig.MINING_SUPER_EARN,
      v.object({ customerName: word, myEarn: figure, miningTime: shownTime, customerEarn: figure, miningAsset: word }),
      ({ customerName, myEarn, miningTime, customerEarn, miningAsset }) => [
        ['webapp.account.income.myEarn', myEarn, 'amount'],
        ['webapp.account.income.accountName', customerName],
        ['webapp.account.income.accountEarn', customerEarn, 'amount'],
        ['webapp.account.income.time', miningTime],
        ['webapp.account.income.kind', replaceName(miningAsset).name],
      ],
    ),
  },
  {
    tab: 'webapp.account.income.tab4',
    endpoint: records(
      apiConfig.COMMISSON_RECORD,
      v.object({
        customerName: word,
        fundName: word,
        startDate: shownTime,
        endDate: shownTime,
        commEarn: figure,
        fundUnit: figure,
        totalAmount: figure,
      }),
      ({ customerName, fundName, startDate, endDate, commEarn, fundUnit, totalAmount }) =>
        commEarn === ''
          ? []
          : [
              ['webapp.account.income.tradeType', fundName],
              ['webapp.account.income.commEarn', commEarn, 'amount'],
              ['webapp.account.income.accountName', customerName],
              ['webapp.account.income.fundUnit', fundUnit, 'amount'],
              ['webapp.account.income.startDate', startDate],
              ['webapp.account.income.totalAmount', totalAmount, 'amount'],
              ['webapp.account.income.endDate', endDate],
            ],
    ),
  },
]

function withEightDecimals(value: string): string {
  const [number] = matching(decimal, value)
  return number === undefined ? value : new Big(number).toFixed(8)
}
