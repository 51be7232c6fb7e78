import { useSyncExternalStore } from 'react'
import type { BaseStore } from './BaseStore'

/**
 * A piece of a store's state. The component is drawn again when that piece changes.
 * `pick` only picks: a list or record that it made itself would be another one at every look.
 */
export function useStore<State extends object, Picked>(
  store: BaseStore<State>,
  pick: (state: Readonly<State>) => Picked,
): Picked {
  return useSyncExternalStore(store.listen, () => pick(store.getState()))
}
