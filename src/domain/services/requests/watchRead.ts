import { queryClient } from '@core/queryClient'
import type { Endpoint } from './Endpoint'
import type { ServiceRead } from './useServiceRead'

/**
 * Remembers what a read shows on the screen. Returns a function that repeats it, also after the user has left the page, and resolves to
 * whether the answer is the same. It is not if there is none, or if the read was not on the screen.
 */
export function watchRead({ path }: Pick<Endpoint<unknown>, 'path'>): () => Promise<boolean> {
  const reads = queryClient
    .getQueryCache()
    .findAll({ queryKey: ['services'], type: 'active', predicate: ({ queryKey }) => queryKey.includes(path) })
  const shown = () => reads.map(({ state }) => state.data as Shown | undefined)
  const before = shown()
  return async () => {
    await queryClient.refetchQueries({ predicate: read => reads.includes(read) })
    // Equal data stay the same object.
    const isSame = (now: Shown | undefined, index: number) =>
      now?.outcome?.kind === 'done' && now.data === before[index]?.data
    return reads.length > 0 && shown().every(isSame)
  }
}

type Shown = Pick<ServiceRead<unknown>, 'data' | 'outcome'>
