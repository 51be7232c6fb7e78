import { useText } from '@core/i18n/useText'
import type { ReactNode } from 'react'
import { Button } from './Button'
import { Empty } from './Empty'

interface LoadAgainProps {
  onRetry(): void
  /** The reason, if it is known. */
  children?: ReactNode
}

/** Stands where something could not be read, and reads it again. */
export function LoadAgain({ onRetry, children }: LoadAgainProps) {
  const text = useText()
  return (
    <Empty tile="bad">
      <p role="alert">{children ?? text('app.load_failed')}</p>
      <Button onClick={onRetry}>{text('app.load_again')}</Button>
    </Empty>
  )
}
