import { useText } from '@core/i18n/useText'
import { ArrowDown, Check } from 'lucide-react'
import { type ReactNode, type TouchEvent, useRef, useState } from 'react'
import styles from './PullToRefresh.module.css'
import { Screen } from './Screen'
import { TextLoading } from './TextLoading'
import { useTimeout } from './useTimeout'

/** The page follows the finger at half its speed. */
const EASE = 0.5
const MIN_PULL_PX = 50
const SUCCESS_MS = 1000

interface PullToRefreshProps {
  onRefresh(): Promise<unknown>
  children: ReactNode
}

/**
 * A screen that calls `onRefresh` when the user pulls it down by more than 50 px at its top. It ignores pulls while that runs,
 * then shows a success for one second. It returns to rest in any case.
 */
export function PullToRefresh({ onRefresh, children }: PullToRefreshProps) {
  const text = useText()
  const later = useTimeout()
  const start = useRef<number>(undefined)
  const [pull, setPull] = useState(0)
  const [phase, setPhase] = useState<'rest' | 'running' | 'done'>('rest')

  const refresh = async () => {
    setPhase('running')
    try {
      await onRefresh()
      setPhase('done')
      later(SUCCESS_MS, () => setPhase('rest'))
    } catch (error) {
      console.warn('Not refreshed', error)
      setPhase('rest')
    }
  }
  const begin = ({ touches, currentTarget }: TouchEvent<HTMLElement>) => {
    start.current = phase === 'rest' && currentTarget.scrollTop <= 0 ? touches[0]?.clientY : undefined
  }
  const move = ({ touches: { 0: finger } }: TouchEvent) => {
    if (start.current !== undefined && finger) setPull(Math.max(0, (finger.clientY - start.current) * EASE))
  }
  const release = () => {
    if (pull > MIN_PULL_PX) void refresh()
    setPull(0)
  }

  return (
    <Screen flush onTouchStart={begin} onTouchMove={move} onTouchEnd={release} onTouchCancel={() => setPull(0)}>
      <div
        className={styles['sign']}
        data-ground="ink"
        aria-live="polite"
        style={{ height: phase === 'rest' ? pull : MIN_PULL_PX }}
      >
        {phase === 'rest' && <ArrowDown className={`icon ${pull > MIN_PULL_PX ? styles['armed'] : ''}`} />}
        {phase === 'running' && <TextLoading />}
        {phase === 'done' && (
          <>
            <Check className="icon" />
            {text('app.refreshed')}
          </>
        )}
      </div>
      {children}
    </Screen>
  )
}
