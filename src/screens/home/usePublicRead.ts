import { isQuietRead } from '@core/freshReads'
import { useStore } from '@core/useStore'
import { showRefusal } from '@domain/services/requests/asUser'
import { direct, type ReadCall } from '@domain/services/requests/direct'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { type ServiceRead, useServiceRead } from '@domain/services/requests/useServiceRead'
import { AccountStore } from '@domain/user/AccountStore'

const getAsVisitor: ReadCall = async (endpoint, params) => {
  const isQuiet = isQuietRead()
  const outcome = await direct.get(endpoint, params)
  if (outcome.kind === 'refused' && !isQuiet) showRefusal(outcome)
  // The page would offer to unlock what a visitor does not have.
  return outcome.kind === 'session' ? { kind: 'cancelled' } : outcome
}

/** Reads what every visitor may see. Without an account it never opens the login. */
export function usePublicRead<Data>(endpoint: Endpoint<Data>): ServiceRead<Data> {
  const isVisitor = useStore(AccountStore, state => state.currentAccount === undefined)
  return useServiceRead(endpoint, {}, { call: isVisitor ? getAsVisitor : undefined })
}
