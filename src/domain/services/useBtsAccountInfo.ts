import { apiConfig } from '@core/config'
import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import { useId, useMemo } from 'react'
import type { ServiceCall } from './requests/direct'
import { FetchUtil } from './requests/FetchUtil'
import { type ServiceRead, useServiceRead } from './requests/useServiceRead'

/** What the services know of a person. What they leave out is "" or 0. */
export interface BtsAccountInfo {
  readonly btsAccount: string
  /** "+", country code and number. */
  readonly userMobile: string
  readonly emailAddress: string
  readonly realNameFlag: number
}

type Reply = { readonly [Field in keyof BtsAccountInfo]?: BtsAccountInfo[Field] | null } | null | undefined

/** Contacts and certification of the current account. Each reader asks anew; an earlier record never counts. */
export function useBtsAccountInfo(enabled = true, call: ServiceCall = FetchUtil.get): ServiceRead<BtsAccountInfo> {
  const btsAccount = useStore(AccountStore, state => state.currentAccount)
  const reader = useId()
  const { data, outcome, ...read } = useServiceRead<Reply>(
    apiConfig.BTS_ACCOUNT,
    { btsAccount },
    { enabled, call, reader },
  )
  return {
    ...read,
    data: useMemo(() => (data ? complete(data) : undefined), [data]),
    outcome: useMemo(
      () => (outcome?.kind === 'ok' ? { ...outcome, data: complete(outcome.data) } : outcome),
      [outcome],
    ),
  }
}

function complete(reply: Reply): BtsAccountInfo {
  return {
    btsAccount: reply?.btsAccount ?? '',
    userMobile: reply?.userMobile ?? '',
    emailAddress: reply?.emailAddress ?? '',
    realNameFlag: reply?.realNameFlag ?? 0,
  }
}
