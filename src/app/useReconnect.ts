import { reconnect } from '@domain/node/connection'
import { useEffect } from 'react'

/** Tries every 6 s while the connection is lost. An attempt that still runs is joined, not doubled. */
export function useReconnect(lost: boolean): void {
  useEffect(() => {
    if (!lost) return
    const timer = setInterval(reconnect, 6000)
    return () => clearInterval(timer)
  }, [lost])
}
