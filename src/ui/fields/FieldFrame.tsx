import { CircleAlert } from 'lucide-react'
import type { ReactNode } from 'react'

export interface FieldLook {
  label: string
  /** Leads the box. */
  icon?: ReactNode
  /** Beside the label: a remark, or a `button` with the balance that fills the field. */
  aside?: ReactNode
  /** In the box behind the value: its unit, a choice, "all". */
  after?: ReactNode
  hint?: ReactNode
  error?: string | undefined
  /** The number is the field: large, on a line. */
  money?: boolean | undefined
}

interface FieldFrameProps extends FieldLook {
  id: string
  children: ReactNode
}

/** What any control stands in. The control takes the `id`, and `${id}-remark` as its description. */
export function FieldFrame({ id, label, icon, aside, after, hint, error, money, children }: FieldFrameProps) {
  return (
    <div className={money ? 'field money' : 'field'}>
      <label htmlFor={id}>{label}</label>
      {typeof aside === 'string' ? <span className="aside">{aside}</span> : aside}
      <div className="box">
        {icon}
        {children}
        {typeof after === 'string' ? <span className="unit">{after}</span> : after}
      </div>
      {error ? (
        <p className="error" id={`${id}-remark`} role="alert">
          <CircleAlert className="icon" />
          {error}
        </p>
      ) : (
        hint && (
          <p className="hint" id={`${id}-remark`}>
            {hint}
          </p>
        )
      )}
    </div>
  )
}
