import { Dialog } from '@ui/dialogs/Dialog'
import type { ComponentProps } from 'react'
import { MoneyForm } from './MoneyForm'

interface MoneyDialogProps extends Omit<ComponentProps<typeof MoneyForm>, 'onCancel'> {
  open: boolean
  title: string
  onClose(): void
}

/** Moves money into a product, or out of it. */
export function MoneyDialog({ open, title, onClose, ...props }: MoneyDialogProps) {
  const { send, busy } = props.form
  return (
    <Dialog open={open} title={title} onClose={onClose} onSubmit={send} busy={busy}>
      <MoneyForm {...props} onCancel={onClose} />
    </Dialog>
  )
}
