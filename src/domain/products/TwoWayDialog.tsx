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
  /** Spoken only. */
  label: string
  onClose(): void
  ways: readonly [into: Way, outOf: Way]
}

/** Moves money into a product or out of it. Each way has a tab; the open one stays for the next time. */
export function TwoWayDialog({ open, label, onClose, ways }: TwoWayDialogProps) {
  const [chosen, choose] = useState<0 | 1>(0)
  const way = ways[chosen]
  return (
    <Dialog
      open={open}
      label={label}
      onClose={onClose}
      onSubmit={way.entry.send}
      busy={way.entry.busy}
      className={styles['dialog']}
    >
      <SwipeTabs tabs={ways.map(way => way.label)} open={chosen} onOpen={index => choose(index === 0 ? 0 : 1)}>
        <MoneyForm key={chosen} {...way} onCancel={onClose} />
      </SwipeTabs>
    </Dialog>
  )
}
