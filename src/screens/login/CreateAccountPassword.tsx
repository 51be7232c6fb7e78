import type { PlainKey } from '@core/i18n/keys'
import { useText } from '@core/i18n/useText'
import { AccountNameInput } from '@domain/accounts/name/AccountNameInput'
import { passwordNameRules } from '@domain/accounts/name/nameRules'
import { useIsOwnName } from '@domain/accounts/name/useIsOwnName'
import { useNewName } from '@domain/accounts/name/useNewName'
import { checkPassword, lengthRule } from '@domain/accounts/password/checkPassword'
import { PasswordField } from '@domain/accounts/password/PasswordField'
import { StrengthMeter } from '@domain/accounts/password/StrengthMeter'
import { registerAccount } from '@domain/accounts/registration'
import { useMyAccounts } from '@domain/accounts/useMyAccounts'
import { AccountStore } from '@domain/user/AccountStore'
import { ConfirmationList } from '@ui/fields/ConfirmationList'
import { Field } from '@ui/fields/Field'
import { Form } from '@ui/fields/Form'
import { focusMissing } from '@ui/fields/focusMissing'
import { MissingHint } from '@ui/fields/MissingHint'
import { Submit } from '@ui/fields/Submit'
import { Head } from '@ui/Head'
import { Logo } from '@ui/Logo'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { Screen } from '@ui/Screen'
import { useDelayedNavigation } from '@ui/useDelayedNavigation'
import { useGoBack } from '@ui/useGoBack'
import { useTask } from '@ui/useTask'
import { CircleQuestionMark, X } from 'lucide-react'
import { useState } from 'react'
import { Link, useLocation, useSearchParams } from 'react-router'
import { CaptchaField } from './CaptchaField'
import styles from './CreateAccountPassword.module.css'
import { invitationCode } from './invitationCode'
import { readLoginState } from './loginState'
import { OtherWay } from './OtherWay'

const promises = [
  'webapp.login.warn1',
  'webapp.login.warn2',
  'webapp.login.warn3',
] as const satisfies readonly PlainKey[]

/** How long the service's answer shows, in seconds. */
const ANSWER = 3
const TO_LOGIN = 4000

/** Registration of an account whose keys follow from a password. */
export default function CreateAccountPassword() {
  const text = useText()
  const goBack = useGoBack()
  const navigateLater = useDelayedNavigation()
  const { target } = readLoginState(useLocation().state)
  // Invitation links contain the inviter's code.
  const [invitation] = useSearchParams()
  const [shareCode, setShareCode] = useState(() => invitationCode.start(invitation.get('ef')))
  const [validCode, setValidCode] = useState<string>()
  const [name, setName] = useState('')
  const [password, setPassword] = useState('')
  const [confirmation, setConfirmation] = useState('')
  const [isConfirmationMissed, setConfirmationMissed] = useState(false)
  const [promised, setPromised] = useState<readonly PlainKey[]>([])
  const [isPromiseMissed, setPromiseMissed] = useState(false)
  const [isRegistered, setRegistered] = useState(false)

  const myAccounts = useMyAccounts()
  const newName = useNewName(name, passwordNameRules, myAccounts.length === 0)
  const check = checkPassword(password, confirmation, name)
  const isTaken = newName.remark === 'wallet_nameExist'
  const isOwn = useIsOwnName(isTaken ? name : '', check.valid ? password : '')
  const remark = isOwn ? undefined : newName.remark
  const isAllPromised = promised.length === promises.length
  const missed = isConfirmationMissed && confirmation === '' ? text('wallet_createErrMsg5') : undefined

  const registration = useTask(async () => {
    const { referralAccount: referrer } = AccountStore.getState()
    const { answer, isSafe } = await registerAccount({ name, password, validCode, shareCode, referrer })
    setRegistered(true)
    invitationCode.keep(undefined)
    NotificationActions.success({ message: answer, autoDismiss: ANSWER })
    const stay = navigateLater('/accountLogin', TO_LOGIN, { state: { target, account: name } })
    // Not awaited: the login may come before the block with the account.
    void isSafe.then(isSafe => {
      if (isSafe) return
      stay()
      setRegistered(false)
    })
  })
  const submit = (form: HTMLFormElement) => {
    setConfirmationMissed(password !== '' && confirmation === '')
    setPromiseMissed(!isAllPromised)
    // The rules only warn of a premium name, but the services register none for free.
    if (name && !remark && check.valid && isAllPromised) return registration.run()
    focusMissing(form)
  }

  return (
    <Screen flush>
      <Head className={styles['welcome']}>
        <Logo />
        <h1>{text('webapp.login.title2')}</h1>
        <Link className={`icon-button ${styles['about']}`} to="/aboutWallet" aria-label={text('webapp.login.about')}>
          <CircleQuestionMark className="icon" />
        </Link>
        <button type="button" className="icon-button" aria-label={text('app.close')} onClick={goBack}>
          <X className="icon" />
        </button>
      </Head>
      <Form className={`form ${styles['form']}`} busy={registration.busy || isRegistered} onSubmit={submit}>
        <AccountNameInput
          autoComplete="username"
          value={name}
          onValue={setName}
          error={remark && text(remark)}
          hint={
            name === ''
              ? text('account.name_input.rule')
              : newName.freeExample && text('account.name_input.free_example', { name: newName.freeExample })
          }
        />
        <PasswordField
          autoComplete="new-password"
          value={password}
          onValue={setPassword}
          error={check.differs ? undefined : check.error}
          hint={
            password === '' ? lengthRule() : (check.differs || !check.error) && <StrengthMeter password={password} />
          }
        />
        <PasswordField
          label={text('wallet_confirmPassword')}
          placeholder={text('wallet_confirmPassword')}
          autoComplete="new-password"
          value={confirmation}
          onValue={setConfirmation}
          error={check.differs ? check.error : missed}
        />
        <ConfirmationList
          rows={promises.map(value => ({ value, label: text(value) }))}
          ticked={promised}
          onTicked={setPromised}
        />
        <CaptchaField value={validCode ?? ''} onValue={setValidCode} />
        <Field
          label={text('zorbReg.invitationCode')}
          placeholder={text('zorbReg.invitationCode')}
          value={shareCode ?? ''}
          onValue={code => {
            setShareCode(code)
            invitationCode.keep(code)
          }}
        />
        {!isAllPromised && <MissingHint isMissed={isPromiseMissed}>{text('webapp.login.warn4')}</MissingHint>}
        <Submit error={registration.error}>{text('zorbReg.createAccount')}</Submit>
        <OtherWay
          question={text('webapp.login.tips3')}
          answer={text('webapp.login.tips4')}
          to="/accountLogin"
          state={{ target, account: isRegistered ? name : '' }}
        />
      </Form>
    </Screen>
  )
}
