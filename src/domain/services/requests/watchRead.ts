import { queryClient } from '@core/queryClient'
import { type Query, replaceEqualDeep } from '@tanstack/react-query'
import type { Endpoint } from './Endpoint'
import type { ServiceRead } from './useServiceRead'

/**
 * Remembers what a read shows on the screen. Returns a function that repeats it, also after the user has left the page, and resolves to
 * whether the answer is the same: false if there is none, or if the read was not on the screen.
 */
export function watchRead({ path }: Pick<Endpoint<unknown>, 'path'>): () => Promise<boolean> {
  const reads = queryClient
    .getQueryCache()
    .findAll({ queryKey: ['services'], type: 'active', predicate: ({ queryKey }) => queryKey.includes(path) })
  const before = reads.map(({ state }) => state)
  return async () => {
    await queryClient.refetchQueries({ predicate: read => reads.includes(read) })
    // A log-out removes the reads, which then get no answer.
    const showsSame = ({ state }: Query, index: number) => {
      const [now, then] = [state.data, before[index]?.data] as readonly (Shown | undefined)[]
      const isAnswered = state !== before[index] && now?.outcome?.kind === 'done'
      return isAnswered && replaceEqualDeep(then?.data, now.data) === then?.data
    }
    return reads.length > 0 && reads.every(showsSame)
  }
}

type Shown = Pick<ServiceRead<unknown>, 'data' | 'outcome'>
