import type { ReactNode } from 'react'

interface FormProps {
  /** `form` lays out its fields. */
  className?: string | undefined
  /** The submit button or the enter key. */
  onSubmit(form: HTMLFormElement): void
  children: ReactNode
}

/** The page stays, and says itself what is wrong or missing. */
export function Form({ className = 'form', onSubmit, children }: FormProps) {
  return (
    <form
      className={className}
      noValidate
      onSubmit={event => {
        event.preventDefault()
        onSubmit(event.currentTarget)
      }}
    >
      {children}
    </form>
  )
}
