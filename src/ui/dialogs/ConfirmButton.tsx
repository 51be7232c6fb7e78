import { type ComponentProps, useEffect, useState } from 'react'
import { Button } from '../Button'

const DELAY_MS = 500

/** The button that agrees. A tap in its first half second was meant for what stood there before, and does nothing. */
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
