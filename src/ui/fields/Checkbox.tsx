import { type ComponentProps, useContext } from 'react'
import styles from './Checkbox.module.css'
import { FormBusy } from './FormBusy'

interface CheckboxProps extends ComponentProps<'input'> {
  /** `radio`: one of several with the same `name`. */
  type?: 'checkbox' | 'radio'
}

/** A checkbox or radio button with its label. */
export function Checkbox({ type = 'checkbox', disabled = false, children, ...rest }: CheckboxProps) {
  const isBusy = useContext(FormBusy)
  return (
    <label className={styles['checkbox']}>
      <input {...rest} type={type} disabled={disabled || isBusy} />
      {children}
    </label>
  )
}
