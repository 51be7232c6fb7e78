import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { useSyncExternalStore } from 'react'

/** A look at the chain cache. The component is drawn again when it brings something else. */
export function useChain<Seen>(look: () => Seen): Seen {
  return useSyncExternalStore(follow, look)
}

function follow(changed: () => void): () => void {
  return ChainStore.subscribe(changed)
}
