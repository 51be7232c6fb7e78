import { Dialog } from '@ui/dialogs/Dialog'
import { SwipeTabs } from '@ui/SwipeTabs'
import { type ComponentProps, useState } from 'react'
import { MoneyForm } from './MoneyForm'
import styles from './TwoWayDialog.module.css'

interface Way extends Omit<ComponentProps<typeof MoneyForm>, 'onCancel'> {
  /** Of its tab. */
  readonly label: string
}

interface TwoWayDialogProps {
  open: boolean
  onClose(): void
  ways: readonly [into: Way, outOf: Way]
}

/** Moves money into a product or out of it. Each way has a tab; the open one stays for the next time. */
export function TwoWayDialog({ open, onClose, ways }: TwoWayDialogProps) {
  const [chosen, choose] = useState<0 | 1>(0)
  const { label, ...form } = ways[chosen]
  return (
    <Dialog
      open={open}
      onClose={onClose}
      onSubmit={form.entry.send}
      busy={form.entry.busy}
      className={styles['dialog']}
    >
      <SwipeTabs tabs={ways.map(way => way.label)} open={chosen} onOpen={index => choose(index === 0 ? 0 : 1)}>
        <MoneyForm key={label} {...form} onCancel={onClose} />
      </SwipeTabs>
    </Dialog>
  )
}
