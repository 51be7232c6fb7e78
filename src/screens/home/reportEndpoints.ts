import { apiConfig } from '@core/config'
import { listOf } from '@core/schema'
import { figure } from '@domain/services/figure'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import * as v from 'valibot'

/** What the platform earned on one day. `totals` are in BTC. */
export interface Report<Row> {
  readonly totals: readonly string[]
  readonly rows: readonly Row[]
}

const share = v.object({ holdtokenAsset: v.string(), totalEarn: figure, allotEarn: figure })
export type Share = v.InferOutput<typeof share>

const holderReport = v.pipe(
  v.object({ yestDayPlatBtc: figure, yestDayFeeBtc: figure, detail: v.fallback(listOf(share), []) }),
  v.transform(({ yestDayPlatBtc, yestDayFeeBtc, detail }) => ({
    totals: [yestDayPlatBtc, yestDayFeeBtc],
    rows: detail,
  })),
)
export const todayReport: Endpoint<Report<Share>> = {
  path: apiConfig.COLLECT_HOLDTOKEN_HOLDTOKENTODAY,
  data: holderReport,
}
export const yesterdayReport: Endpoint<Report<Share>> = {
  path: apiConfig.COLLECT_HOLDTOKEN_DAYDETAIL,
  data: holderReport,
}

const miningDay = v.object({ miningDate: figure, priceEth: figure, ethAmount: figure, miningEarn: figure })
export type MiningDay = v.InferOutput<typeof miningDay>

export const miningReport: Endpoint<Report<MiningDay>> = {
  path: apiConfig.MINING_DAY_DETAIL,
  data: v.pipe(
    listOf(miningDay),
    v.transform(rows => ({ totals: [], rows })),
  ),
}
