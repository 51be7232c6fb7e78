import { useCallback, useEffect, useState } from 'react'
import { useTimeout } from './useTimeout'

const RETRY_MS = 5_000

/** Returns a module that the first screen does without, once it has loaded. After a failure it retries. `load` must never change. */
export function useLateModule<Module>(load: () => Promise<Module>): Module | undefined {
  const later = useTimeout()
  const [module, setModule] = useState<Module>()
  const attempt = useCallback(() => {
    load().then(
      loaded => setModule(() => loaded),
      () => later(RETRY_MS, attempt),
    )
  }, [load, later])
  useEffect(attempt, [attempt])
  return module
}
