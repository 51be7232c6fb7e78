import { text } from '@core/i18n/text'
import { queryClient } from '@core/queryClient'
import { UserError } from '@core/UserError'
import { useIsMutating, useMutation } from '@tanstack/react-query'
import { notifyError } from '@ui/messages/notifyError'
import { useRef } from 'react'
import type { Params, ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'
import type { ServiceOutcome } from './judgeReply'
import { SecurityFetchUtils } from './SecurityFetchUtils'
import { throughLogin } from './throughLogin'

export interface ServiceWrite<Data> {
  send(params: Params): Promise<ServiceOutcome<Data>>
  readonly busy: boolean
}

/**
 * Sends one request at a time: a further `send` returns the result of the running one. Notices show refusals and failures,
 * except code "2", for which the caller has a text of its own or calls `notifyRefusal`. The parameters are forgotten on
 * unmount.
 */
export function useServiceWrite<Data>(
  endpoint: Endpoint<Data>,
  call: ServiceCall = SecurityFetchUtils.post,
): ServiceWrite<Data> {
  const running = useRef<Promise<ServiceOutcome<Data>>>(undefined)
  const { mutateAsync, isPending } = useMutation(
    {
      mutationKey: keyOf(endpoint),
      mutationFn: (params: Params) => throughLogin(call)(endpoint, params),
      gcTime: 0,
    },
    queryClient,
  )
  const start = async (params: Params) => {
    try {
      const outcome = await mutateAsync(params)
      // Some services change things by a GET, whose own error does not say that it may have taken effect.
      if (outcome.kind === 'failed')
        notifyError(outcome.wasSent ? new UserError(text('app.answer_lost')) : outcome.error)
      return outcome
    } finally {
      running.current = undefined
    }
  }
  return {
    send(params) {
      running.current ??= start(params)
      return running.current
    },
    busy: isPending,
  }
}

/** Returns whether any component, also one that is unmounted by now, waits for an answer of this endpoint. */
export function useIsWriting(endpoint: Endpoint<unknown>): boolean {
  return useIsMutating({ mutationKey: keyOf(endpoint) }, queryClient) > 0
}

function keyOf({ path }: Endpoint<unknown>) {
  return ['services', path]
}
