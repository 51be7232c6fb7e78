import { apiConfig } from '@core/config'
import { textual } from '@core/schema'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { type ServiceRead, useServiceRead } from '@domain/services/requests/useServiceRead'
import { useId } from 'react'
import * as v from 'valibot'

const applicationStatus: Endpoint<string> = {
  path: apiConfig.getApplyStatus,
  data: v.nullish(textual, ''),
  code1Only: true,
}

/** Reads how far the account's application for a card is. "" if there is none, else a code of `cardState`. */
export function useApplicationStatus(account: string): ServiceRead<string> {
  return useServiceRead(applicationStatus, { btsAccount: account }, { reader: useId() })
}
