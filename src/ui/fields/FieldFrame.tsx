import { CircleAlert } from 'lucide-react'
import { type ReactNode, useContext } from 'react'
import styles from './Field.module.css'
import { FormBusy } from './FormBusy'

export interface FieldLook {
  label: string
  /** Only screen readers get the label. For boxes that say themselves what they are for. */
  hideLabel?: boolean | undefined
  /** Leads the box. */
  icon?: ReactNode
  /** Beside the label: a remark, or the balance as a button that fills the field. */
  aside?: ReactNode
  /** In the box behind the value: its unit, a choice, "all". */
  after?: ReactNode
  hint?: ReactNode
  error?: string | undefined
  /** `money`: the number is the field, large, on a line. `party`: an account with its picture as `icon`, in `Parties`. */
  look?: 'money' | 'party' | undefined
}

interface FieldFrameProps extends FieldLook {
  id: string
  /** Only the owner changes the value. */
  fixed?: boolean
  children: ReactNode
}

/** What any control stands in. The control takes the `id`, and `${id}-remark` as its description. */
export function FieldFrame(props: FieldFrameProps) {
  const { id, label, hideLabel = false, icon, aside, after, hint, error, look, fixed = false, children } = props
  const isBusy = useContext(FormBusy)
  const looks = [look && styles[look], fixed && styles['fixed'], isBusy && styles['busy']].filter(Boolean)
  return (
    <div className={[styles['field'], ...looks].join(' ')}>
      <label htmlFor={id} className={hideLabel ? 'for-screen-readers' : styles['label']}>
        {label}
      </label>
      {aside && (
        <span className={styles['aside']} inert={isBusy}>
          {aside}
        </span>
      )}
      <div className={styles['box']}>
        {icon}
        {children}
        {after && (
          <span className={styles['after']} inert={isBusy}>
            {typeof after === 'string' ? <span className={styles['unit']}>{after}</span> : after}
          </span>
        )}
      </div>
      {(error || hint) && (
        <div className={styles['remarks']} id={`${id}-remark`}>
          {error && (
            <p className={styles['error']} role="alert">
              <CircleAlert className="icon" />
              {error}
            </p>
          )}
          {hint && <p className={styles['hint']}>{hint}</p>}
        </div>
      )}
    </div>
  )
}
