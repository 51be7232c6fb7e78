import { type ComponentProps, useState } from 'react'
import { ignoreHeldKey } from '../ignoreHeldKey'
import { FormBusy } from './FormBusy'
import { FormTried } from './FormTried'

interface FormProps extends Omit<ComponentProps<'form'>, 'onSubmit'> {
  /** While the form's task runs: the fields take no input, and it cannot be sent again. Other buttons stay usable. */
  busy?: boolean | undefined
  /** Called by the submit button and the enter key. */
  onSubmit(form: HTMLFormElement): void
}

/** A form without the browser's own validation and page load. `className` "form" lays out its fields. */
export function Form({ className = 'form', busy = false, onSubmit, children, ...rest }: FormProps) {
  const [isTried, setTried] = useState(false)
  return (
    <form
      {...rest}
      className={className}
      noValidate
      onKeyDown={ignoreHeldKey}
      onSubmit={event => {
        event.preventDefault()
        // React hands the event of a dialog's form on to the form that the dialog was opened from.
        event.stopPropagation()
        setTried(true)
        if (!busy) onSubmit(event.currentTarget)
      }}
    >
      <FormBusy value={busy}>
        <FormTried value={isTried}>{children}</FormTried>
      </FormBusy>
    </form>
  )
}
