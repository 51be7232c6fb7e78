import { checkBlocks, checkConnection, reconnect } from '@domain/node/connection'
import { useEffect } from 'react'

/**
 * Tries every 6 s while the connection is lost. An attempt that still runs is joined, not doubled. Otherwise sees every 6 s whether
 * there are new blocks, and checks the connection when the user returns to the app, or the phone to a network.
 */
export function useReconnect(lost: boolean): void {
  useEffect(() => {
    const timer = setInterval(lost ? reconnect : checkBlocks, 6000)
    return () => clearInterval(timer)
  }, [lost])
  useEffect(() => {
    const check = () => {
      if (!document.hidden) void checkConnection()
    }
    document.addEventListener('visibilitychange', check)
    addEventListener('online', check)
    return () => {
      document.removeEventListener('visibilitychange', check)
      removeEventListener('online', check)
    }
  }, [])
}
