import { ConnectionError, chainNode, requireNode } from '@chainlib/chain/ChainNode'
import { useQuery } from '@tanstack/react-query'

const LIMIT = 50

/**
 * Returns names and ids that begin at this text, sorted by name; undefined until they are known for exactly this text.
 */
export function useAccountSearch(start: string): readonly { name: string; id: string }[] | undefined {
  const { data } = useQuery({
    queryKey: ['lookup_accounts', chainNode()?.chain_id, start],
    queryFn: async () => {
      const found = await requireNode().db_api().exec('lookup_accounts', [start, LIMIT])
      return found.map(([name, id]) => ({ name, id }))
    },
    enabled: start !== '',
    // The user can type before the app has found a node, or while it looks for another one.
    retry: (_, error) => error instanceof ConnectionError,
    retryDelay: 1000,
  })
  return data
}
