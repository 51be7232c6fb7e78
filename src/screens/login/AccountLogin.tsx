import { useText } from '@core/i18n/useText'
import { useStore } from '@core/useStore'
import { wayBackTo } from '@core/wayBack'
import { AccountNameInput } from '@domain/accounts/name/AccountNameInput'
import { nameError, readName, walletNameRules } from '@domain/accounts/name/nameRules'
import { newAccounts } from '@domain/accounts/newAccounts'
import { checkPassword } from '@domain/accounts/password/checkPassword'
import { PasswordField } from '@domain/accounts/password/PasswordField'
import { readAhead } from '@domain/accounts/readAhead'
import { searchEnded } from '@domain/node/connection'
import { signIn } from '@domain/services/session/signIn'
import { useWalletFailure } from '@domain/services/session/useWalletFailure'
import { AccountStore } from '@domain/user/AccountStore'
import { WalletDb } from '@domain/wallet/WalletDb'
import { Form } from '@ui/fields/Form'
import { focusMissing } from '@ui/fields/focusMissing'
import { Submit } from '@ui/fields/Submit'
import { Head } from '@ui/Head'
import { Logo } from '@ui/Logo'
import { Screen } from '@ui/Screen'
import { useDelayedNavigation } from '@ui/useDelayedNavigation'
import { useTask } from '@ui/useTask'
import { useUnmountSignal } from '@ui/useUnmountSignal'
import { X } from 'lucide-react'
import { useEffect, useEffectEvent, useState } from 'react'
import { Link, useLocation } from 'react-router'
import styles from './AccountLogin.module.css'
import { readLoginState } from './loginState'
import { OtherWay } from './OtherWay'
import { warnOfOtherChain } from './warnOfOtherChain'

/** Login with name and password. `location.state` may hold what `readLoginState` reads. */
export default function AccountLogin() {
  const text = useText()
  const from = readLoginState(useLocation().state)
  const { target } = from
  const navigateLater = useDelayedNavigation()
  const unmountSignal = useUnmountSignal()
  const [typed, setTyped] = useState({ account: from.account, password: '' })
  const [refusal, setRefusal] = useState<'wrongPassword' | 'noAccount'>()
  const walletFailure = useWalletFailure()
  const walletChain = useStore(WalletDb, ({ wallet }) => wallet?.chain_id)
  useEffect(() => warnOfOtherChain(walletChain), [walletChain])
  // A log-out in another page leads here, and the next login there leads back.
  const goOn = useEffectEvent(() => {
    if (AccountStore.getState().currentAccount) navigateLater(target, 0, { replace: true })
  })
  useEffect(() => AccountStore.onSwitchedElsewhere(goOn), [])

  const login = useTask(async (account: string, password: string) => {
    const left = unmountSignal()
    // The account is read as soon as a node has been found, which may take longer than `signIn` waits for it.
    void readAhead(account)
    await searchEnded()
    if (left.aborted) return
    // After a reload only the history entry knows that it is new.
    if (account && account === from.account) newAccounts.add(account)
    const end = account ? await signIn(account, password, left) : 'noAccount'
    if (end === 'wrongPassword' || end === 'noAccount') setRefusal(end)
    if (end === 'open') navigateLater(target, 0, { replace: true, flushSync: true })
  })
  const change = (part: Partial<typeof typed>) => {
    setTyped(before => ({ ...before, ...part }))
    setRefusal(undefined)
    login.clear()
  }
  const submit = (form: HTMLFormElement) => {
    // Some password managers fill in the fields without an event.
    const filled = new FormData(form)
    const account = readName(String(filled.get('account')))
    const password = String(filled.get('password'))
    change({ account, password })
    if (!nameError(account, walletNameRules) && checkPassword(password).valid) login.run(account, password)
    else focusMissing(form)
  }

  // An account of a wallet has a password too, once the user has changed it.
  const badName = nameError(typed.account, walletNameRules)
  const isUnknown = refusal === 'noAccount' && typed.account !== ''
  return (
    <Screen flush>
      <Head tiled className={styles['welcome']}>
        <Logo />
        {/* The target may need a login itself. */}
        <Link className="icon-button" to={target === '/' ? '/' : '/account'} replace aria-label={text('app.close')}>
          <X className="icon" />
        </Link>
        <h1>{text('webapp.login.title1')}</h1>
      </Head>
      <Form className={`form ${styles['form']}`} busy={login.busy} onSubmit={submit}>
        <AccountNameInput
          name="account"
          autoComplete="username"
          value={typed.account}
          onValue={account => change({ account })}
          error={badName && text(badName)}
          hint={isUnknown && text('transfer.no_such_account', { name: typed.account })}
        />
        <PasswordField
          name="password"
          autoComplete="current-password"
          autoFocus={from.account !== ''}
          onFocus={() => void readAhead(typed.account)}
          value={typed.password}
          onValue={password => change({ password })}
          error={refusal ? text('wallet_passworkErrMsg') : checkPassword(typed.password).error}
          hint={refusal && (walletFailure ?? (refusal === 'wrongPassword' && text('wallet.key_works_too')))}
        />
        <Submit error={login.error}>{text('webapp.login.toLogin')}</Submit>
        <OtherWay
          question={text('webapp.login.tips1')}
          answer={text('webapp.login.tips2')}
          to="/register"
          state={from}
        />
        {/* Also the way to an account that has no password, but keys in a wallet or a backup. */}
        <Link className={`text-button ${styles['wallets']}`} to="/settings/wallet-manage" state={wayBackTo('/account')}>
          {text('wallet.and_backup')}
        </Link>
      </Form>
    </Screen>
  )
}
