import { checkBlocks, checkConnection, reconnect } from '@domain/node/connection'
import { useEffect } from 'react'
import { followNetwork } from './followNetwork'

/**
 * Looks for a node every 6 s while the connection is lost. An attempt that still runs is joined, not doubled. Otherwise checks every
 * 6 s whether there are new blocks, and whether the node answers when the user returns to the app, or the phone to a network.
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
    const leave = followNetwork(check)
    return () => {
      document.removeEventListener('visibilitychange', check)
      leave()
    }
  }, [])
}
