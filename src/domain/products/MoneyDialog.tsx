import { Dialog } from '@ui/dialogs/Dialog'
import type { ComponentProps } from 'react'
import { MoneyForm } from './MoneyForm'

interface MoneyDialogProps extends Omit<ComponentProps<typeof MoneyForm>, 'onCancel'> {
  open: boolean
  title: string
  onClose(): void
}

/** Moves money into a product, or out of it. */
export function MoneyDialog({ open, title, onClose, ...form }: MoneyDialogProps) {
  const { send, busy } = form.entry
  return (
    <Dialog open={open} title={title} onClose={onClose} onSubmit={send} busy={busy}>
      <MoneyForm {...form} onCancel={onClose} />
    </Dialog>
  )
}
