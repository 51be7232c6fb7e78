import { type ReactNode, useId } from 'react'
import { Button } from '../Button'
import { ConfirmButton } from './ConfirmButton'
import { Dialog } from './Dialog'
import { DialogActions } from './DialogActions'

interface AlertDialogProps {
  open?: boolean
  title?: string
  children?: ReactNode
  /** The buttons. The first one confirms: it has the focus and stands on the right. */
  action?: readonly { label: string; run(): void; busy?: boolean; look?: 'primary' | 'danger' }[]
  /** The user asks to close it by key, back gesture or a change of the address. Without it only the buttons close it. */
  onClose?: (() => void) | undefined
  /** Minimum height in rem. */
  height?: number
}

/** A plain question. */
export function AlertDialog({ open = false, title, children, action = [], onClose, height }: AlertDialogProps) {
  const message = useId()
  const buttons = action.map(({ label, run, ...looks }, index) => {
    const Choice = index === 0 ? ConfirmButton : Button
    return (
      <Choice key={label} {...looks} aria-describedby={index === 0 ? message : undefined} onClick={run}>
        {label}
      </Choice>
    )
  })
  return (
    <Dialog {...{ open, title, onClose, height }} look="centred" role="alertdialog">
      <div id={message}>{children}</div>
      {buttons.length > 0 && <DialogActions>{buttons.reverse()}</DialogActions>}
    </Dialog>
  )
}
