import { apiConfig } from '@core/config'
import { textual } from '@core/schema'
import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import { useId } from 'react'
import * as v from 'valibot'
import type { ReadCall } from './requests/direct'
import type { Endpoint } from './requests/Endpoint'
import { type ServiceRead, useServiceRead } from './requests/useServiceRead'

/** Mobile number. Some records have it as a number, without the "+". */
const mobile = v.union([
  v.string(),
  v.pipe(
    v.number(),
    v.transform(digits => `+${digits}`),
  ),
])

/** Values of `realNameFlag`. All others mean that the user is not certified. */
export const realNameFlags = { certified: 3, underReview: 1 } as const

/** The services' record of a user. Missing fields are "" or 0, also if the account has no record yet. */
const btsAccountInfo = v.nullish(
  v.object({
    btsAccount: v.nullish(textual, ''),
    /** "+", country code and number. */
    userMobile: v.nullish(mobile, ''),
    emailAddress: v.nullish(textual, ''),
    /** See `realNameFlags`. Only numbers count. */
    realNameFlag: v.fallback(v.number(), 0),
  }),
  { realNameFlag: 0 },
)
export type BtsAccountInfo = Readonly<v.InferOutput<typeof btsAccountInfo>>

const endpoint: Endpoint<BtsAccountInfo> = { path: apiConfig.BTS_ACCOUNT, data: btsAccountInfo }

interface Options {
  readonly enabled?: boolean
  readonly call?: ReadCall | undefined
  readonly account?: string | undefined
}

/**
 * Reads contacts and certification, of the current account unless another is named. Each caller sends a request of its own,
 * because an earlier reply may be outdated.
 */
export function useBtsAccountInfo({ enabled = true, call, account }: Options = {}): ServiceRead<BtsAccountInfo> {
  const currentAccount = useStore(AccountStore, state => state.currentAccount)
  const btsAccount = account ?? currentAccount
  return useServiceRead(endpoint, { btsAccount }, { enabled, call, reader: useId() })
}
