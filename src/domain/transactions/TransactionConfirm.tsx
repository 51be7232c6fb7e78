import { toWire } from '@chainlib/chain/transaction/toWire'
import { closeAfterDecline } from '@core/shell/transactionClose'
import { useStore } from '@core/useStore'
import { Button } from '@ui/Button'
import { ConfirmButton } from '@ui/dialogs/ConfirmButton'
import { Dialog } from '@ui/dialogs/Dialog'
import { DialogActions } from '@ui/dialogs/DialogActions'
import { Banner } from '@ui/messages/Banner'
import { useId } from 'react'
import { Transaction } from './display/Transaction'
import { tipsOf } from './display/tipsOf'
import styles from './TransactionConfirm.module.css'
import { TransactionConfirmActions } from './TransactionConfirmActions'
import { isQuestion, TransactionConfirmStore } from './TransactionConfirmStore'
import { tellCancelled } from './tellCancelled'
import { useText } from './text'
import { useIsSending } from './useIsSending'

/**
 * Shows a transaction and asks the user to confirm it. Busy while a previous one is under way, and until the last checks
 * before it is sent have ended. Rendered once, by the frame.
 */
export function TransactionConfirm() {
  const text = useText()
  const { slot, question } = useStore(TransactionConfirmStore, state => state)
  const isSending = useIsSending()
  const terms = useId()
  if (!isQuestion(slot)) return null

  const { transaction, appendParams, coarseFee } = slot.task
  const isRefused = slot.phase === 'refused'
  const isFinal = isRefused && slot.isFinal
  const busy = slot.phase === 'checking' || isSending
  const operations = transaction.operations.map(toWire)
  const tips = isRefused ? [] : tipsOf(operations, appendParams)
  const close = () => {
    TransactionConfirmActions.close()
    tellCancelled(slot)
  }
  const decline = () => {
    close()
    closeAfterDecline()
  }
  return (
    <Dialog
      // Remounts for each question, so that a tap on one cannot confirm the next.
      key={question}
      open
      role={isRefused ? 'alertdialog' : 'dialog'}
      title={
        isFinal
          ? slot.reason
          : text(isRefused && slot.wasBroadcast ? 'transaction_broadcast_fail' : 'transaction_confirm')
      }
      onClose={decline}
      // The shell would close the page that has been opened.
      onLeave={close}
      showCloseButton={false}
      busy={busy}
      onSubmit={isFinal ? undefined : () => TransactionConfirmActions.broadcast()}
    >
      <div id={terms}>
        {isRefused && !isFinal && <Banner level="error">{slot.reason}</Banner>}
        <Transaction operations={operations} appendParams={appendParams} coarseFee={coarseFee} />
        {tips.length > 0 && (
          <div className={styles['tips']}>
            <Banner>
              {tips.map(tip => (
                <p key={tip}>{text(tip)}</p>
              ))}
            </Banner>
          </div>
        )}
      </div>
      <DialogActions>
        {isFinal ? (
          <Button look="primary" autoFocus onClick={decline}>
            {text('app.close')}
          </Button>
        ) : (
          <>
            <Button onClick={decline}>{text('btn_cancel')}</Button>
            <ConfirmButton type="submit" busy={busy} aria-describedby={terms}>
              {text('btn_ok')}
            </ConfirmButton>
          </>
        )}
      </DialogActions>
    </Dialog>
  )
}
