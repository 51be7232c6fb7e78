import { useText } from '@core/i18n/useText'
import { useStore } from '@core/useStore'
import { AlertDialog } from './AlertDialog'
import { answerQuestion, ConfirmStore } from './askUser'
import styles from './Confirm.module.css'

/** Draws the question of `ConfirmStore`. The frame holds the only one. */
export function Confirm() {
  const text = useText()
  const { show, title, msg, losing, height, showCancelButton } = useStore(ConfirmStore, state => state)
  const ok = { label: text('btn_ok'), run: () => answerQuestion('onOK'), look: losing ? 'danger' : 'primary' } as const
  const cancel = { label: text('btn_cancel'), run: () => answerQuestion('onCancel') }
  // A question goes with its page. A notice stays until the user has read it.
  const choices = showCancelButton ? { action: [ok, cancel], onClose: cancel.run } : { action: [ok] }
  return (
    // A new dialog for each question: the second tap of a double tap would answer the next one, and screen readers would not speak it.
    <AlertDialog key={msg} open={show} title={title} {...choices} height={height}>
      {losing && <p className={styles['losing']}>{losing}</p>}
      <p className="words">{msg}</p>
    </AlertDialog>
  )
}
