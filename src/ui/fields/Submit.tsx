import { type ReactNode, useContext } from 'react'
import { Button } from '../Button'
import { Banner } from '../messages/Banner'
import { FormBusy } from './FormBusy'

interface SubmitProps {
  /** Why the last attempt failed. What is about one field stands under that field. */
  error?: string | undefined
  /** What the last attempt has done, until something in the form changes. */
  done?: string | undefined
  disabled?: boolean
  children: ReactNode
}

/** The end of a form: the error of the last attempt, and the button that sends it. Busy while the form is. */
export function Submit({ error, done, disabled, children }: SubmitProps) {
  const busy = useContext(FormBusy)
  return (
    <>
      {error && <Banner level="error">{error}</Banner>}
      {done && <Banner level="success">{done}</Banner>}
      <Button look="primary" wide type="submit" busy={busy} disabled={disabled}>
        {children}
      </Button>
    </>
  )
}
