import { direct } from '@domain/services/requests/direct'
import { answeredData } from '@domain/services/requests/judgeReply'
import { useEffect, useState, useSyncExternalStore } from 'react'
import { clockOffset, GameClock } from './gameClock'
import { serverTime } from './gameEndpoints'

const RETRY_MS = 5000

/**
 * Returns the game's clock. Undefined until the service has told the time. Asks again when the page becomes visible: its clock
 * may have stopped while the phone slept.
 */
export function useGameClock(): GameClock | undefined {
  const [clock, setClock] = useState<GameClock>()
  useEffect(() => {
    let isOver = false
    let told: GameClock | undefined
    let timer: ReturnType<typeof setTimeout> | undefined
    const ask = async () => {
      clearTimeout(timer)
      const sent = performance.now()
      const outcome = await direct.get(serverTime, {}, RETRY_MS)
      if (isOver) return
      const time = answeredData(outcome)
      if (time === undefined) {
        timer = setTimeout(ask, RETRY_MS)
        return
      }
      const offset = clockOffset(sent, performance.now(), time)
      told?.correct(offset)
      told ??= new GameClock(offset)
      setClock(told)
    }
    const askAgain = () => void (document.visibilityState === 'visible' && ask())
    void ask()
    document.addEventListener('visibilitychange', askAgain)
    return () => {
      isOver = true
      clearTimeout(timer)
      document.removeEventListener('visibilitychange', askAgain)
    }
  }, [])
  return clock
}

const never = () => () => {}

/** Returns what `pick` makes of the game's time at each full second. Only another value renders the component again. */
export function useTick<Picked extends string | number | boolean>(
  clock: GameClock | undefined,
  pick: (now: number) => Picked,
): Picked | undefined {
  return useSyncExternalStore(clock?.listen ?? never, () => clock && pick(clock.lastTick()))
}
