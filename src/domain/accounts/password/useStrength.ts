import { useEffect, useRef, useState } from 'react'

/**
 * Starts a worker that estimates one password at a time. Of the passwords typed during an estimate, only the last one
 * is estimated.
 */
function startEstimator(onStrength: (strength: number) => void) {
  const worker = new Worker(new URL('./strength.worker.ts', import.meta.url), { type: 'module' })
  let isBusy = false
  let next: string | undefined
  const send = () => {
    if (isBusy || next === undefined) return
    isBusy = true
    worker.postMessage(next)
    next = undefined
  }
  worker.onmessage = ({ data }: MessageEvent<number>) => {
    isBusy = false
    onStrength(data)
    send()
  }
  // The password can be used without an estimate.
  worker.onerror = ({ message }) => console.warn('No estimate for the password', message)
  return {
    estimate(password: string) {
      next = password
      send()
    },
    end: () => worker.terminate(),
  }
}

/**
 * Returns the strength of a password, from 0 to 5; undefined before the first estimate. An estimate replaces the previous one
 * while the user types.
 */
export function useStrength(password: string): number | undefined {
  const [strength, setStrength] = useState<number>()
  const estimator = useRef<ReturnType<typeof startEstimator>>(undefined)
  const isUsed = password !== ''
  useEffect(() => {
    if (!isUsed) return
    const started = startEstimator(setStrength)
    estimator.current = started
    return () => {
      started.end()
      setStrength(undefined)
    }
  }, [isUsed])
  useEffect(() => {
    if (password) estimator.current?.estimate(password)
  }, [password])
  return strength
}
