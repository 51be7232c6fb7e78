import { type ComponentProps, useEffect, useState } from 'react'
import { Button } from '../Button'

const DELAY_MS = 500

/** The confirming button of a dialog. It ignores taps in its first half second: they were meant for what it covers. */
export function ConfirmButton({ look = 'primary', onClick, ...rest }: ComponentProps<typeof Button>) {
  const [isEarly, setEarly] = useState(true)
  useEffect(() => {
    const timer = setTimeout(() => setEarly(false), DELAY_MS)
    return () => clearTimeout(timer)
  }, [])
  return (
    <Button
      {...rest}
      look={look}
      autoFocus
      aria-disabled={isEarly}
      onClick={isEarly ? event => event.preventDefault() : onClick}
    />
  )
}
