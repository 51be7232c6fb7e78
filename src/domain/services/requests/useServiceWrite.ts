import type { ServicePath } from '@core/http'
import { queryClient } from '@core/queryClient'
import { useMutation } from '@tanstack/react-query'
import { notifyError } from '@ui/messages/notifyError'
import { useRef } from 'react'
import type { Params, ServiceCall } from './direct'
import type { ServiceOutcome } from './judgeReply'
import { SecurityFetchUtils } from './SecurityFetchUtils'
import { throughLogin } from './throughLogin'

interface ServiceWrite<T> {
  send(params: Params): Promise<ServiceOutcome<T>>
  readonly busy: boolean
}

/**
 * One request in flight; a second `send` meanwhile joins it. What was sent is forgotten with the page.
 * The user is told of every refusal and failure: screens only go on where the outcome is `ok`.
 */
export function useServiceWrite<T>(path: ServicePath, call: ServiceCall = SecurityFetchUtils.post): ServiceWrite<T> {
  const running = useRef<Promise<ServiceOutcome<T>>>(undefined)
  const { mutateAsync, isPending } = useMutation(
    { mutationFn: (params: Params) => throughLogin(call)<T>(path, params), gcTime: 0 },
    queryClient,
  )
  const start = async (params: Params) => {
    try {
      const outcome = await mutateAsync(params)
      if (outcome.kind === 'failed') notifyError(outcome.error)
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
