import { refetchQuietly } from '@core/queryClient'
import { useEffect } from 'react'

const AWAY_MS = 30_000

/**
 * Repeats the reads on the screen when the user returns to the app, or the phone to a network, after half a minute or more. A timer
 * notices it, because a sleep of the phone can come without an event.
 */
export function useFreshReads(): void {
  useEffect(() => {
    let seenAt = Date.now()
    const timer = setInterval(() => {
      if (document.hidden || !navigator.onLine) return
      const awayMs = Date.now() - seenAt
      seenAt = Date.now()
      if (awayMs >= AWAY_MS) void refetchQuietly()
    }, 1000)
    return () => clearInterval(timer)
  }, [])
}
