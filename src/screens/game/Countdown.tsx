import { countdownText, type GameClock, type Minutes, roundLeft } from './gameClock'
import { useTick } from './useGameClock'

interface CountdownProps {
  /** Undefined shows a countdown of 0. */
  clock: GameClock | undefined
  minutes: Minutes
}

/** The time that is left of the running round. */
export function Countdown({ clock, minutes }: CountdownProps) {
  return countdownText(useTick(clock, now => roundLeft(now, minutes)) ?? 0)
}

export function CountdownBar({ clock, minutes, label }: CountdownProps & { label: string }) {
  const left = useTick(clock, now => roundLeft(now, minutes)) ?? 0
  return <progress max={minutes * 60} value={left} aria-label={label} />
}
