import { useSyncExternalStore } from 'react'
import { setupNativeBridge } from './nativeBridge'

/** Whether the phone's shell surrounds the app. In a shell whose bridge comes late, false until then. */
export function useIsInShell(): boolean {
  return useSyncExternalStore(onBridge, () => globalThis.NativeBridge !== undefined)
}

function onBridge(onChange: () => void): () => void {
  let isUsed = true
  setupNativeBridge(() => isUsed && onChange())
  return () => {
    isUsed = false
  }
}
