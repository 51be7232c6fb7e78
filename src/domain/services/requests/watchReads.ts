import { queryClient } from '@core/queryClient'
import type { ServiceRead } from './useServiceRead'

/**
 * Remembers what the reads on the screen show of the user's money and orders. Returns a function that repeats them, and resolves to
 * whether they still show the same.
 */
export function watchReads(): () => Promise<boolean> {
  const reads = queryClient
    .getQueryCache()
    .findAll({ queryKey: ['services'], type: 'active', predicate: ({ meta }) => !meta?.['isPublic'] })
  const shown = () => reads.map(({ state }) => state.data as Shown | undefined)
  const before = shown()
  return async () => {
    // Not only the active ones: the user may have left the page.
    await queryClient.refetchQueries({ predicate: read => reads.includes(read) })
    // Equal data stay the same object.
    return shown().every((now, index) => now?.outcome?.kind !== 'failed' && now?.data === before[index]?.data)
  }
}

type Shown = Pick<ServiceRead<unknown>, 'data' | 'outcome'>
