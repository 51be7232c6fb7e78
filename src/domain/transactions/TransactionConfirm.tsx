import { toWire } from '@chainlib/chain/transaction/toWire'
import type { PlainKey } from '@core/i18n/keys'
import { useText } from '@core/i18n/useText'
import { transactionClose } from '@core/shell/transactionClose'
import { useStore } from '@core/useStore'
import { Banner } from '@ui/Banner'
import { Button } from '@ui/Button'
import { Dialog } from '@ui/Dialog'
import { Transaction } from './display/Transaction'
import type { AppendParams } from './operations'
import { TransactionConfirmActions } from './TransactionConfirmActions'
import { TransactionConfirmStore } from './TransactionConfirmStore'

/** The one place where the user sees a transaction before it goes out. Drawn once, by the frame. */
export function TransactionConfirm() {
  const text = useText()
  const slot = useStore(TransactionConfirmStore, state => state.slot)
  if (slot.phase !== 'waiting' && slot.phase !== 'refused') return null

  const { transaction, appendParams } = slot.errand
  const isRefused = slot.phase === 'refused'
  const decline = () => {
    TransactionConfirmActions.close()
    transactionClose()
  }
  return (
    <Dialog
      // Another transaction is another question.
      key={isRefused ? 'refused' : 'waiting'}
      open
      role={isRefused ? 'alertdialog' : 'dialog'}
      title={text(isRefused ? 'transaction_broadcast_fail' : 'transaction_confirm')}
      onClose={decline}
      showCloseButton={false}
      onSubmit={() => TransactionConfirmActions.broadcast()}
    >
      {isRefused && <Banner level="error">{slot.reason}</Banner>}
      <Transaction operations={transaction.operations.map(toWire)} appendParams={appendParams} />
      {!isRefused && <Banner>{text(warningOf(appendParams))}</Banner>}
      <div className="actions">
        <Button onClick={decline}>{text('btn_cancel')}</Button>
        <Button look="primary" type="submit" autoFocus>
          {text('btn_ok')}
        </Button>
      </div>
    </Dialog>
  )
}

function warningOf(appendParams: AppendParams | undefined): PlainKey {
  return typeof appendParams === 'object' ? 'webapp.account.flash.tip8' : 'webapp.publicTips.tip06'
}
