import { useEffect, useState } from 'react'

/** Returns the seconds that are left, by the clock: timers are paused while the phone sleeps. */
export function useCountdown(): [left: number, start: (seconds: number) => void] {
  const [{ now, end }, setTimes] = useState({ now: 0, end: 0 })
  const isRunning = now < end
  useEffect(() => {
    if (!isRunning) return
    const tick = () => {
      const now = Date.now()
      // The phone's clock may have been set back: the time that is left never grows.
      setTimes(before => ({ now, end: Math.min(before.end, now + before.end - before.now) }))
    }
    const timer = setInterval(tick, 1000)
    return () => clearInterval(timer)
  }, [isRunning])
  const start = (seconds: number) => setTimes({ now: Date.now(), end: Date.now() + seconds * 1000 })
  return [Math.max(0, Math.ceil((end - now) / 1000)), start]
}
