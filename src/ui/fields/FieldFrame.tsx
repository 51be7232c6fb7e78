import { CircleAlert } from 'lucide-react'
import { type ReactNode, useContext, useState } from 'react'
import { Digits } from '../Digits'
import styles from './Field.module.css'
import { FormBusy } from './FormBusy'
import { FormTried } from './FormTried'

export interface FieldLook {
  label: string
  /** Only screen readers get the label. For fields whose placeholder or content explains them. */
  hideLabel?: boolean | undefined
  /** Stands in the box before the value. */
  icon?: ReactNode
  /** Beside the label: a remark, or the balance as a button that fills the field. */
  aside?: ReactNode
  /** In the box behind the value: its unit, a choice, "all". */
  after?: ReactNode
  hint?: ReactNode
  /** Shows at once, during the first entry as a hint. If an empty field is an error too, `useFormErrors` says when. */
  error?: string | undefined
  /** A line below stays free, so that nothing moves when `error` comes and goes while the user types. */
  keepsLine?: boolean | undefined
  /** `money`: the number is the field, large, on a line. `party`: an account with its picture as `icon`, in `Parties`. */
  look?: 'money' | 'party' | undefined
}

interface FieldFrameProps extends FieldLook {
  id: string
  /** Only the owner changes the value. */
  fixed?: boolean
  children: ReactNode
}

/** Label, box and remarks around a control, which takes the `id`, and `${id}-remark` as its description. */
export function FieldFrame(props: FieldFrameProps) {
  const {
    id,
    label,
    hideLabel = false,
    icon,
    aside,
    after,
    hint,
    error,
    keepsLine = false,
    look,
    fixed = false,
    children,
  } = props
  const isBusy = useContext(FormBusy)
  const isTried = useContext(FormTried)
  const [entry, setEntry] = useState<'none' | 'first' | 'done'>('none')
  // An error during the first entry shows as a hint: the user may still be typing.
  const isEarly = entry === 'first' && !isTried
  const looks = [look && styles[look], fixed && styles['fixed'], isBusy && styles['busy']].filter(Boolean)
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only watches its control
    <div
      className={[styles['field'], ...looks].join(' ')}
      onFocus={() => entry === 'none' && setEntry('first')}
      onBlur={() => setEntry('done')}
    >
      <label htmlFor={id} className={hideLabel ? 'for-screen-readers' : `words ${styles['label']}`}>
        {label}
      </label>
      {aside && !(error && look === 'party') && (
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
      {(error || hint || keepsLine) && (
        <div className={`${styles['remarks']} ${keepsLine ? styles['kept'] : ''}`} id={`${id}-remark`}>
          {error && (
            <p
              key={String(isEarly)}
              className={isEarly ? styles['hint'] : styles['error']}
              role={isEarly ? 'status' : 'alert'}
            >
              {!isEarly && <CircleAlert className="icon" />}
              {/* A quoted entry keeps its letters. */}
              <span className={/^[a-z]/.test(error) ? 'words' : undefined}>
                {look === 'money' ? <Digits>{error}</Digits> : error}
              </span>
            </p>
          )}
          {hint && <div className={styles['hint']}>{hint}</div>}
        </div>
      )}
    </div>
  )
}
