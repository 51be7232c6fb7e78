import { useText } from '@core/i18n/useText'
import type { ReactNode } from 'react'
import { Button } from './Button'
import { Empty } from './Empty'

interface LoadAgainProps {
  onRetry(): void
  /** The reason, if it is known. */
  children?: ReactNode
  /** The button's label. Default: "Load again". */
  action?: string
}

/** Stands where something could not be read, and reads it again. */
export function LoadAgain({ onRetry, children, action }: LoadAgainProps) {
  const text = useText()
  return (
    <Empty tile="bad">
      <p role="alert">{children ?? text('app.load_failed')}</p>
      <Button onClick={onRetry}>{action ?? text('app.load_again')}</Button>
    </Empty>
  )
}
