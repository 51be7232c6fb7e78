import { useStore } from '@core/useStore'
import { loginOut } from '@domain/accounts/userEvents'
import { WalletManagerStore } from '@domain/wallet/WalletManagerStore'
import { Button } from '@ui/Button'
import { Dialog } from '@ui/dialogs/Dialog'
import { ConfirmationList } from '@ui/fields/ConfirmationList'
import { MissingHint } from '@ui/fields/MissingHint'
import { useState } from 'react'
import styles from './LoginOut.module.css'
import { useText } from './text'

const confirmations = ['webapp.loginOut.tips1', 'webapp.loginOut.tips2', 'webapp.loginOut.tips3'] as const

/** Asks for three confirmations, then logs out. The boxes stay ticked while the dialog is closed. */
export function LoginOut({ open, onClose }: { open: boolean; onClose(): void }) {
  const text = useText()
  const [ticked, setTicked] = useState<readonly string[]>([])
  const [isMissed, setMissed] = useState(false)
  const hasWallets = useStore(WalletManagerStore, state => state.wallet_names.length > 0)
  const isReady = ticked.length === confirmations.length
  const submit = () => (isReady ? loginOut() : setMissed(true))
  return (
    <Dialog open={open} title={text('webapp.loginOut.title')} onClose={onClose} onSubmit={submit}>
      <p className={styles['notice']}>
        {text('webapp.loginOut.p1')}{' '}
        {hasWallets && text('webapp.loginOut.wallets', { page: text('wallet.and_backup') })}
      </p>
      <ConfirmationList
        rows={confirmations.map(value => ({ value, label: text(value) }))}
        ticked={ticked}
        onTicked={setTicked}
      />
      {!isReady && (
        <div className={styles['missing']}>
          <MissingHint isMissed={isMissed}>{text('webapp.loginOut.tips4')}</MissingHint>
        </div>
      )}
      <Button type="submit" look="danger" wide>
        {text('webapp.loginOut.btn')}
      </Button>
    </Dialog>
  )
}
