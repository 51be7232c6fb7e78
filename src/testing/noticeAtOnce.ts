import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { ChainObject } from '@chainlib/chain/objects'
import { flushSync } from 'react-dom'

/**
 * For benchmarks: changes an object as a node's notice does, and renders at once. The cache would wait for further
 * changes first.
 */
export function noticeAtOnce(object: ChainObject): void {
  const { setTimeout } = globalThis
  let notifySubscribers = () => {}
  const keep = (notify: () => void) => {
    notifySubscribers = notify
  }
  Object.assign(globalThis, { setTimeout: keep })
  ChainStore.onUpdate([[object]])
  Object.assign(globalThis, { setTimeout })
  notifySubscribers()
  flushSync(() => {})
}
