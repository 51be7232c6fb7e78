import { useStore } from '@core/useStore'
import { PasswordField } from '@domain/accounts/password/PasswordField'
import { useChain } from '@domain/live/useChainObject'
import { AccountStore } from '@domain/user/AccountStore'
import { findClosedWallet } from '@domain/wallet/findClosedWallet'
import type { UnlockNeed } from '@domain/wallet/keys/keyring'
import { PrivateKeyStore } from '@domain/wallet/keys/PrivateKeyStore'
import {
  currentNeed,
  openersOf,
  takesEachSigner,
  WalletUnlockActions,
  WalletUnlockStore,
} from '@domain/wallet/keys/unlock'
import { Dialog } from '@ui/dialogs/Dialog'
import { Submit } from '@ui/fields/Submit'
import { useTask } from '@ui/useTask'
import { useUnmountSignal } from '@ui/useUnmountSignal'
import { useEffect, useRef, useState } from 'react'
import { useLocation, useNavigate } from 'react-router'
import { useText } from '../text'
import { CertificationModal } from '../verification/CertificationModal'
import { SessionStore } from './SessionStore'
import { unlockWith, WrongPasswordError } from './unlockWith'
import { useWalletFailure } from './useWalletFailure'

const LOGIN = '/accountLogin'

/** Asks for the passwords and codes that keys and sessions need. Rendered once, by the frame. */
export function UnlockWallet() {
  const need = useStore(WalletUnlockStore, state => state.need)
  const { question, isLoginWanted } = useStore(SessionStore, state => state)
  const { pathname } = useLocation()
  return (
    <>
      {isLoginWanted && <WayToLogin />}
      {/* The login screen opens the keys itself, and answers the waiting requests. */}
      {need && pathname !== LOGIN && <UnlockDialog need={need} />}
      {question && (
        <CertificationModal login={question.requests} onSubmit={question.answer} onClose={() => question.answer()} />
      )}
    </>
  )
}

function UnlockDialog({ need }: { need: UnlockNeed }) {
  const text = useText()
  const [password, setPassword] = useState('')
  const unmountSignal = useUnmountSignal()
  const [isWrong, setWrong] = useState(false)
  const opening = useTask(() =>
    unlockWith(password, need, unmountSignal()).catch(error => {
      setWrong(error instanceof WrongPasswordError)
      throw error
    }),
  )
  const closedWallet = useClosedWallet(need, opening.error !== undefined)
  const takesKeys = useChain(() => takesEachSigner(need))
  return (
    <Dialog
      open
      title={text('transaction_confirm_unlock')}
      onClose={() => WalletUnlockActions.cancel()}
      onSubmit={opening.run}
      busy={opening.busy}
    >
      <PasswordField
        label={usePasswordLabel(need)}
        autoComplete="current-password"
        placeholder={text('webapp.deal.tips')}
        autoFocus
        value={password}
        onValue={setPassword}
        hint={closedWallet ?? (opening.error && isWrong && takesKeys && text('wallet.key_works_too'))}
        error={opening.error}
      />
      <Submit>{text('webapp.deal.sure')}</Submit>
    </Dialog>
  )
}

/**
 * Returns a hint if the key can be in a wallet that is not open, whose password counts as wrong. Users who have logged in to the account
 * may have no wallet, and get it only after a refusal.
 */
function useClosedWallet(need: UnlockNeed, isRefused: boolean): string | undefined {
  const text = useText()
  const failure = useWalletFailure()
  const hasLogin = useStore(AccountStore, state => state.passwordAccount === state.currentAccount)
  const [wallet, setWallet] = useState<string>()
  const isElsewhere = need !== 'wallet' && !openersOf(need).wallet
  useEffect(() => {
    // Without an open wallet the others are not known.
    if (isElsewhere && !failure)
      findClosedWallet(need).then(setWallet, error => console.warn('The other wallets are not known', error))
  }, [isElsewhere, failure, need])
  if (isElsewhere && wallet) return text('wallet.key_elsewhere', { wallet })
  return need === 'wallet' || !hasLogin || isRefused ? failure : undefined
}

/** Returns a label that names the account or wallet whose password is needed. */
function usePasswordLabel(need: UnlockNeed): string {
  const text = useText()
  useStore(PrivateKeyStore, state => state.keys) // The wallet may open while the dialog is open.
  // The chain may name the account's keys only now, or other ones.
  return useChain(() => {
    const { account, wallet } = openersOf(currentNeed(need))
    if (account && wallet) return text('wallet.password_of_either', { account, wallet })
    return wallet
      ? text('wallet.password_of_wallet', { wallet })
      : text('wallet.password_of', { account: account ?? '' })
  })
}

/** Opens the login screen. Waiting requests are answered by the login, or when the user leaves that screen. */
function WayToLogin() {
  const { pathname, search } = useLocation()
  const navigate = useNavigate()
  const hasArrived = useRef(false)
  useEffect(() => {
    if (pathname === LOGIN) hasArrived.current = true
    else if (hasArrived.current) SessionStore.answerLogin(false)
    // The login leads back.
    else void navigate(LOGIN, { state: pathname + search })
  }, [pathname, search, navigate])
  return null
}
