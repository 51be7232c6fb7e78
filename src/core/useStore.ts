import { useSyncExternalStore } from 'react'
import type { BaseStore } from './BaseStore'

/**
 * Returns a part of a store's state, and renders the component again when that part changes. `pick` must not create
 * objects: each call would return another one.
 */
export function useStore<State extends object, Picked>(
  store: BaseStore<State>,
  pick: (state: Readonly<State>) => Picked,
): Picked {
  return useSyncExternalStore(store.listen, () => pick(store.getState()))
}
