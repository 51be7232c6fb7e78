import { useStore } from '@core/useStore'
import { PasswordField } from '@domain/accounts/password/PasswordField'
import { AccountStore } from '@domain/user/AccountStore'
import { keyring } from '@domain/wallet/keys/keyring'
import { WalletUnlockActions, WalletUnlockStore } from '@domain/wallet/keys/unlock'
import { WalletDb } from '@domain/wallet/WalletDb'
import { Button } from '@ui/Button'
import { Dialog } from '@ui/dialogs/Dialog'
import { notifyError } from '@ui/messages/notifyError'
import { useTask } from '@ui/useTask'
import { useCallback, useEffect, useRef, useState } from 'react'
import { useLocation, useNavigate } from 'react-router'
import { useText } from '../text'
import { useCodeDialog } from '../verification/useCodeDialog'
import { type AskCode, openSession } from './openSession'
import { openWith } from './openWith'
import { SessionStore } from './SessionStore'
import styles from './UnlockWallet.module.css'

const LOGIN = '/accountLogin'

/** Opens the wallet, and the session at the services, for whoever asks. Drawn once, by the frame. */
export function UnlockWallet() {
  const need = useStore(WalletUnlockStore, state => state.need)
  const isLoginWanted = useStore(SessionStore, state => state.isWanted)
  const account = useStore(AccountStore, state => state.currentAccount)
  const wallet = useStore(WalletDb, state => state.wallet)
  const { pathname } = useLocation()
  const navigate = useNavigate()
  const { askCode, codeDialog } = useCodeDialog()

  /** Whoever gives up a code is logged out. With a local wallet there is more to do here than to log in again. */
  const settle = useCallback(
    async (login: Promise<boolean>) => {
      if (!(await login) && !WalletDb.getState().wallet) await navigate(LOGIN)
    },
    [navigate],
  )
  useEffect(() => {
    if (isLoginWanted && !need && SessionStore.take()) settle(openSession(askCode)).catch(forgetKeys)
  }, [isLoginWanted, need, askCode, settle])

  return (
    <>
      {need && !account && wallet === null && <WayToLogin />}
      {/* The login answers what waits here. */}
      {need && (account || wallet) && pathname !== LOGIN && <UnlockDialog askCode={askCode} settle={settle} />}
      {codeDialog}
    </>
  )
}

/** The services refuse the login that they have asked for. */
function forgetKeys(refusal: Error): void {
  keyring.lock()
  notifyError(refusal)
}

interface UnlockDialogProps {
  askCode: AskCode
  settle(login: Promise<boolean>): Promise<void>
}

function UnlockDialog({ askCode, settle }: UnlockDialogProps) {
  const text = useText()
  const need = useStore(WalletUnlockStore, state => state.need)
  const [secret, setSecret] = useState('')
  const dismissal = useRef(new AbortController())
  useEffect(() => {
    const current = new AbortController()
    dismissal.current = current
    return () => current.abort()
  }, [])
  const opening = useTask(() => settle(openWith(secret, askCode, dismissal.current.signal)))
  return (
    <Dialog
      open
      className={styles['unlock']}
      title={text('transaction_confirm_unlock')}
      onClose={() => WalletUnlockActions.cancel()}
      onSubmit={opening.run}
    >
      <PasswordField
        label={text(need === 'wallet' ? 'wallet_password' : 'wallet.account_password')}
        autoComplete="current-password"
        placeholder={text('webapp.deal.tips')}
        autoFocus
        value={secret}
        onValue={setSecret}
        error={opening.error}
      />
      <Button look="primary" wide type="submit" busy={opening.busy}>
        {text('webapp.deal.sure')}
      </Button>
    </Dialog>
  )
}

/** For somebody without account and wallet. What waits is answered by the login, or ends when the user leaves it. */
function WayToLogin() {
  const { pathname } = useLocation()
  const navigate = useNavigate()
  const hasArrived = useRef(false)
  useEffect(() => {
    if (pathname === LOGIN) hasArrived.current = true
    else if (hasArrived.current) WalletUnlockActions.cancel()
    // The login leads back.
    else void navigate(LOGIN, { state: pathname })
  }, [pathname, navigate])
  return null
}
