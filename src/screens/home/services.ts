import { apiConfig } from '@core/config'
import { listOf, textual } from '@core/schema'
import { figure } from '@domain/services/figure'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import * as v from 'valibot'

const allocated = v.object({ todayEarnBtc: figure, yestDayEarnBtc: figure })
/** What the platform has allocated, in BTC. */
export const allocations: Endpoint<v.InferOutput<typeof allocated>> = {
  path: apiConfig.CONLLECT_HOLDTOKEM,
  data: allocated,
}

const mined = v.object({ mintPreEarn: textual, mintAsset: v.string() })
/** What the platform mined on the previous day. */
export const miningEarnings: Endpoint<v.InferOutput<typeof mined>> = {
  path: apiConfig.REPORT_MINING_EARN,
  data: mined,
  code1Only: true,
}

const announcement = v.object({ id: textual, title: v.string() })
export type Announcement = v.InferOutput<typeof announcement>
/** In the order in which the user pages through them. */
export const announcements: Endpoint<readonly Announcement[]> = {
  path: apiConfig.announcement,
  data: listOf(announcement),
}
